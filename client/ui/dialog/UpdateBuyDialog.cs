namespace Quorel.Ui.Dialog;

/// <summary>Called to refresh the offers in the dialog that sells pearls.</summary>
public delegate void UpdateBuyDialog();
