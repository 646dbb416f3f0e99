namespace TesselLib;

/// <summary>How much a dialog's filter darkens the screen behind it. Clear means that there is no filter.</summary>
public enum enFilterColor { Dark, Thin, Clear }
