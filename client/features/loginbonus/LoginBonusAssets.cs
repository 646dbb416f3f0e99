namespace Quorel.Features.LoginBonus;

/// <summary>The data asset with the cards that greet new players on each of their first days.</summary>
public sealed class LoginBonusRookieAsset
{
    public List<LoginBonusRookieExcelCharactor> list = [];
}

public sealed record LoginBonusRookieExcelCharactor(int dayNum, int cardID, string message);

/// <summary>The data asset with the two cards that greet all other players, one pair after another.</summary>
public sealed class LoginBonusNormalAsset
{
    public List<LoginBonusNormalExcelCharactor> list = [];
}

public sealed record LoginBonusNormalExcelCharactor(int dayNum, int cardLeftID, int cardRightID);
