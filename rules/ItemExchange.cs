namespace Quorel.Rules;

/// <summary>The values of <c>change_type</c>: when the server exchanges a thing for another one.</summary>
public static class ItemExchange
{
    /// <summary>On the first of each month, the server exchanges what players have of the thing.</summary>
    public const int Monthly = 1;

    /// <summary>The server exchanges what players have of the thing as soon as they can't use it any more.</summary>
    public const int LeftOver = 2;
}
