namespace Quorel.Server;

/// <summary>How the stand-in for the house that takes the money behaves.</summary>
public enum Till
{
    Usual, Closed, Refuses,

    /// <summary>It takes the money, and nobody hears of it.</summary>
    Silent,
}
