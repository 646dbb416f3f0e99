namespace Quorel.Features.Casting;

/// <summary>
/// The base of screens that play a show. The cast is chosen and the server has settled the result before they open.
/// </summary>
public abstract class ShowScene<T>(Tag tag, params Texts[] texts) : AppScene<T>(tag, texts) where T : ShowScene<T>
{
    const string InfoKey = "digestInfo", GuestKey = "guestPlayerInfo";

    public DigestData.Info Info { get; private set; } = null!;
    public DigestData.GuestInfo Guest { get; private set; } = null!;

    /// <summary>The card ids of the unit in their order, then the guest's.</summary>
    public int[] CardIds { get; private set; } = [];
    public int[] CharaIds => [.. CardIds.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0)];

    /// <param name="moreArguments">Further arguments for this kind of show.</param>
    protected static void Open(ScreenType screen, DigestData.Info info, DigestData.GuestInfo guest,
        params (string Key, object? Value)[] moreArguments) =>
            AppSceneManager.Next(screen, [(InfoKey, info), (GuestKey, guest), .. moreArguments]);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        Info = (DigestData.Info)args![InfoKey]!;
        Guest = (DigestData.GuestInfo)args[GuestKey]!;
        CardIds = [.. Info.Deck.CardIds, Guest.cardId];
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定"); // no link leads here
    public override void FromBack(int shownId) => App.Assert("FromBackが未設定"); // no way back leads here
}
