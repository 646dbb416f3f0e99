namespace Quorel.Engine.Scripts;

/// <summary>A script has failed; the message names its place.</summary>
public sealed class ScriptException(string message) : Exception(message);
