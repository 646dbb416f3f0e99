namespace Quorel.Features.Casting;

/// <summary>A show that was cast before, and settled by the server before it begins.</summary>
public abstract class ShowScene<T>(Tag tag, params Texts[] texts) : AppScene<T>(tag, texts) where T : ShowScene<T>
{
    const string InfoKey = "digestInfo", GuestKey = "guestPlayerInfo";

    public DigestData.Info Info { get; private set; } = null!;
    public DigestData.GuestInfo Guest { get; private set; } = null!;

    /// <summary>The five of the unit in their order, then the guest.</summary>
    public int[] CardIds { get; private set; } = [];
    public int[] CharaIds => [.. CardIds.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0)];

    /// <param name="more">What this kind of show is told besides.</param>
    protected static void Open(ScreenType screen, DigestData.Info info, DigestData.GuestInfo guest,
        params (string Key, object? Value)[] more) =>
            AppSceneManager.Next(screen, [(InfoKey, info), (GuestKey, guest), .. more]);

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args)
    {
        (Info, Guest) = ((DigestData.Info)args![InfoKey]!, (DigestData.GuestInfo)args[GuestKey]!);
        CardIds = [.. Info.Deck.CardIds, Guest.cardId];
    }

    public override void FromJump(ScreenType screen) => App.Assert("FromJumpが未設定");
    public override void FromBack(int enumId) => App.Assert("FromBackが未設定");
}
