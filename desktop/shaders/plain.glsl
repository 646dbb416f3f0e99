vec4 colour() { return look(cut); }
