namespace Quorel.Rules;

/// <summary>The values of <c>change_type</c>: when the server exchanges a thing for another one.</summary>
public static class ItemExchange
{
    /// <summary>The thing is exchanged on the first of each month.</summary>
    public const int Monthly = 1;

    /// <summary>The thing is exchanged as soon as it is of no use any more.</summary>
    public const int LeftOver = 2;
}
