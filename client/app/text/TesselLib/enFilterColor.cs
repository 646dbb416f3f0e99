namespace TesselLib;

/// <summary>How dark it gets behind a dialog. A clear one has no filter.</summary>
public enum enFilterColor { Dark, Thin, Clear }
