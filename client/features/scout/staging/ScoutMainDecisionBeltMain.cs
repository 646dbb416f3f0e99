namespace Quorel.Features.Scout.Staging;

/// <summary>A chair on a rope, on which the card sits that is promised for the next draw.</summary>
public sealed class ScoutMainDecisionBeltMain : Component
{
    public const string Path = "Prefab/UI/ScoutMain/ScoutMain_DecisionBelt";
    static Tag Tag => AppSceneScoutMain.TagName;

    [Authored, Plays("In", "Out")] Animator m_rope = null!;
    [Authored] TouchArea m_tapArea = null!;
    [Authored] SceneObject m_link = null!;
    [Authored] Sprite m_chair = null!;
    [Authored] Label m_promise = null!;

    /// <summary>Lets the chair down, and up again after a tap.</summary>
    public static IEnumerator Show(int card)
    {
        var chairWithCard = AppUIManager.CreateInstance<ScoutMainDecisionBeltMain>(Path, App.UI.Front, Tag);
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, chairWithCard.m_link, Tag);
        icon.Show(card, Tag, isLoadAsync: false);
        icon.col.Enabled = false;
        int cardRarity = SysMaster.GetCardObject(card)?.rarity ?? 0;
        // There is no chair for the lowest rarity.
        var rarity = (Sys.Rarity)Math.Clamp(cardRarity, (int)Sys.Rarity.R, (int)Sys.Rarity.SSR);
        chairWithCard.m_chair.Name = "Chair_" + rarity;
        chairWithCard.m_promise.Text = SysString.GetScoutMain(rarity switch
        {
            Sys.Rarity.SSR => Scm_Decision_SSR,
            Sys.Rarity.SR => Scm_Decision_SR,
            _ => Scm_Decision_R
        }) ?? "";
        yield return Wait.For(onRaised => chairWithCard.m_rope.Restart("In", () => RaiseAfterTap(onRaised)));
        chairWithCard.Object.Discard();

        void RaiseAfterTap(Action onRaised) => TouchEvents.Of(chairWithCard.m_tapArea).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            chairWithCard.m_tapArea.Enabled = false;
            chairWithCard.m_rope.Restart("Out", onRaised);
        };
    }
}
