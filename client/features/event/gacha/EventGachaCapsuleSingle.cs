using PlayType = Quorel.Features.Event.Gacha.AppSceneEventGacha.PlayType;
using Rarity = Quorel.Core.Sys.Rarity;

namespace Quorel.Features.Event.Gacha;

/// <summary>Shows one large capsule and opens it. Its glow tells beforehand how rare the item inside is.</summary>
public sealed class EventGachaCapsuleSingle : Component
{
    /// <summary>One in this many plain capsules hiccups, as if something rare were inside.</summary>
    public const int HiccupOdds = 30;

    /// <summary>How many paper scraps fly up with the rarest things.</summary>
    const int PaperCount = 44;

    /// <summary>The seconds from the opening of a capsule until paper scraps fly up with the rarest things.</summary>
    const float PaperDelay = 1;

    /// <summary>The seconds until a second, higher hum announces one of the highest rarities.</summary>
    const float HighHumDelay = 0.8f;

    /// <summary>The seconds until a lid that has flown off a capsule comes down again.</summary>
    const float LidDelay = 1.2f;

    /// <summary>How a capsule that was drawn alone can roll into the middle: mostly straight.</summary>
    static readonly string[] s_waysIn = ["Straight", "Straight", "Curve", "Past", "Head"];

    [Authored, Plays("Off", "Capsule_In_N", "Capsule_In_R", "Capsule_In_SR", "Capsule_Chg_NtoR", "Capsule_Chg_NtoSR",
        "Capsule_On_N", "Capsule_On_R", "Capsule_On_SR", "Item_In_N", "Item_In_R", "Item_In_SR", "Item_In_SSR",
        "Item_On_N", "Item_On_R", "Item_On_SR", "Item_On_SSR", "Item_Out")]
    Animator m_capsule = null!;
    [Authored, Plays("Color_N", "Color_R", "Color_SR", "Color_SSR")] Animator m_light = null!;

    /// <summary>Moves the capsule on its way into the middle.</summary>
    [Authored, Plays("Straight", "Curve", "Past", "Head", "Hiccup")] Animator m_capsuleMovement = null!;
    [Authored] Picture m_img = null!;
    [Authored] Sprite m_lid = null!;
    [Authored] Particles m_paperScraps = null!;

    bool m_hasTapped;

    static AppSceneEventGacha Screen => AppSceneEventGacha.Instance!;

    /// <summary>The name of the capsule for a rarity; the two highest rarities share one.</summary>
    public static string capsuleRarityStr(int rarity) => (Rarity)rarity switch
    {
        Rarity.R => "R",
        Rarity.SR or Rarity.SSR => "SR",
        _ => "N",
    };

    public static string ligthColorRarityStr(int rarity) => (Rarity)rarity switch
    {
        Rarity.R => "R",
        Rarity.SR => "SR",
        Rarity.SSR => "SSR",
        _ => "N",
    };

    public void Tap() => m_hasTapped = true;

    /// <summary>Rolls the capsule in, opens it, and shows the item inside until the player taps.</summary>
    /// <param name="playType">Whether the capsule was drawn alone or with others; with others, a rare one looks rare
    /// from the start.</param>
    public IEnumerator StartCapsuleAnimation(ItemEventInfoObject reward, PlayType playType)
    {
        int rarity = reward.option2_id;
        string capsuleRarity = capsuleRarityStr(rarity);
        string rarityShownByLight = ligthColorRarityStr(rarity);
        Object.Active = true;
        m_lid.Name = "Pebble_Top_" + EventGachaMain.Instance.FruitOfChosenSlot;
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id),
            AppSceneEventGacha.TagName);
        m_light.Play("Color_" + rarityShownByLight, startProgress: 0);
        bool isDrawnAlone = playType == PlayType.Singular;
        m_capsuleMovement.Play(isDrawnAlone ? CommonUtil.GetRandom(s_waysIn) : "Straight", startProgress: 0);
        m_hasTapped = false;
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.RollCue);
        yield return Play("Capsule_In_" + (playType == PlayType.Multiple ? capsuleRarity : "N"));
        if (isDrawnAlone && !m_hasTapped)
        {
            if (capsuleRarity != "N") yield return PlayChange(capsuleRarity);
            else if (Random.Shared.Next(HiccupOdds) == 0) yield return PlayHiccup();
        }
        m_capsuleMovement.Play("Straight", startProgress: 0);
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.OpenCue);
        m_hasTapped = false;
        yield return Play("Capsule_On_" + capsuleRarity);
        yield return itemAnimation(rarity, rarityShownByLight);
        yield return OutAnimation();
    }

    /// <summary>
    /// Changes a plain capsule into a rare one with a hum, and for the highest rarities with a second, higher one.
    /// </summary>
    IEnumerator PlayChange(string capsuleRarity)
    {
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.HumCue);
        yield return capsuleRarity == "SR"
            ? Play("Capsule_Chg_NtoSR", HighHumDelay,
                static () => AppSceneEventGacha.PlaySound(AppSceneEventGacha.HighHumCue))
            : Play("Capsule_Chg_NtoR");
    }

    IEnumerator PlayHiccup()
    {
        AppSceneEventGacha.PlaySound(AppSceneEventGacha.HiccupCue);
        m_capsuleMovement.Play("Hiccup", startProgress: 0);
        while (!m_hasTapped && m_capsuleMovement.Progress < 1) yield return null;
    }

    IEnumerator itemAnimation(int rarity, string rarityShownByLight)
    {
        m_hasTapped = false;
        AppSceneEventGacha.PlaySound((Rarity)rarity switch
        {
            Rarity.R => AppSceneEventGacha.CardRCue,
            Rarity.SR => AppSceneEventGacha.CardSRCue,
            Rarity.SSR => AppSceneEventGacha.CardSSRCue,
            _ => ""
        });
        bool isHighestRarity = rarityShownByLight == "SSR";
        yield return Play("Item_In_" + rarityShownByLight, actionDelay: PaperDelay, () =>
        {
            if (isHighestRarity) m_paperScraps.Emit(PaperCount);
        });
        m_hasTapped = false;
        m_capsule.Play("Item_On_" + rarityShownByLight, startProgress: 0);
        Screen.capsuleFilter.Hint.Active = true;
        bool isLidInAir = rarity >= (int)Rarity.SR;
        for (float time = 0; !m_hasTapped; time += AppTime.deltaTime)
        {
            if (isLidInAir && time >= LidDelay)
            {
                isLidInAir = false;
                Screen.capsuleFilter.DropLid();
            }
            yield return null;
        }
        Screen.capsuleFilter.Hint.Active = false;
    }

    IEnumerator OutAnimation()
    {
        m_hasTapped = false;
        yield return Play("Item_Out");
        Object.Active = false;
    }

    /// <summary>Plays a state of the capsule. A tap ends it early.</summary>
    /// <param name="actionDelay">The seconds after which <paramref name="action"/> runs; if a tap comes before, it runs
    /// at once.</param>
    IEnumerator Play(string state, float actionDelay = 0, Action? action = null)
    {
        m_capsule.Play(state, startProgress: 0);
        for (float time = 0; !m_hasTapped && m_capsule.Progress < 1; time += AppTime.deltaTime)
        {
            if (action != null && time >= actionDelay)
            {
                action();
                action = null;
            }
            yield return null;
        }
        action?.Invoke();
    }
}
