namespace Quorel.Features.Story;

/// <summary>Credits that have nothing to time.</summary>
public sealed class StaffRollSimpleMain : StaffRollMain;
