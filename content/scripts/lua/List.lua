-- Every script that runs at the start, in this order.
return { "Lua/Greeting.lua" }
