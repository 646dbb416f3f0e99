namespace Quorel.Features.LoginBonus;

/// <summary>Who greets new players on each of their first days; a data asset.</summary>
public sealed class LoginBonusRookieAsset
{
    public List<LoginBonusRookieExcelCharactor> list = [];
}

public sealed record LoginBonusRookieExcelCharactor(int dayNum, int cardID, string message);

/// <summary>Which two greet everybody else, one pair after another; a data asset.</summary>
public sealed class LoginBonusNormalAsset
{
    public List<LoginBonusNormalExcelCharactor> list = [];
}

public sealed record LoginBonusNormalExcelCharactor(int dayNum, int cardLeftID, int cardRightID);
