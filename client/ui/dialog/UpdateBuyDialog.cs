namespace Quorel.Ui.Dialog;

/// <summary>Opens the dialog in which jewels are bought anew, when what it offers has changed.</summary>
public delegate void UpdateBuyDialog();
