-- Tells the log that scripts run, and who is awake.
local hour = tonumber(os.date("%H"))
local awake = hour < 6 and "Callum" or hour < 12 and "Nell" or hour < 18 and "Gus" or "Otis"
print("The scripts run. On the quay: " .. awake)
