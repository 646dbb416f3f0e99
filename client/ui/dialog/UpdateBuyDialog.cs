namespace Quorel.Ui.Dialog;

/// <summary>Shows what the dialog in which pearls are bought offers now.</summary>
public delegate void UpdateBuyDialog();
