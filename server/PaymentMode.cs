namespace Quorel.Server;

/// <summary>How the stand-in for the payment service behaves.</summary>
public enum PaymentMode
{
    Usual, Closed, Refuses,

    /// <summary>The money is taken, but the game isn't told.</summary>
    Silent,
}
