namespace Comm.Api;

/// <summary>What a game server is for, as its name tells.</summary>
public enum enEnv { None, Dev, Dbg, Tst, Stg, Fix, Jdg, Pro }
