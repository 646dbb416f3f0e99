namespace TesselLib;

public enum enDialogType { None, Box, Belt }
