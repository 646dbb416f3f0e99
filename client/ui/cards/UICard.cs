using UnitType = Quorel.Core.Sys.UnitType;

namespace Quorel.Ui.Cards;

/// <summary>
/// A large view of one of the player's cards in a unit's place, with its level, closeness and favours.
/// </summary>
public sealed class UICard : Component
{
    /// <summary>The card number of an empty place.</summary>
    public const int NoNumber = -1;
    const string AnimeOff = "Off", AnimeLoop = "Loop", AnimeOnNormal = "On_Season", AnimeOnRevival = "On_SeasonR",
        SpriteNameSeason = "Badge_Season";

    [Authored]
    public sealed class Closeness
    {
        public SceneObject parentCloseness = null!;
        public Sprite gauge01 = null!, gauge02 = null!, gauge03 = null!, gaugeBase01 = null!, gaugeBase02 = null!,
            gaugeBase03 = null!;
    }

    [Authored]
    public sealed class Level
    {
        public SceneObject parentLevel = null!;
        public Label num = null!;
        public Sprite max = null!;
    }

    [Authored]
    public sealed class BestSeason
    {
        public Sprite m_base = null!, m_baseR = null!;
        public SceneObject m_effSeason = null!;
        public Table m_uiTable = null!;
        [Plays(AnimeOff, AnimeLoop, AnimeOnNormal, AnimeOnRevival)] public Animator m_boostAnime = null!;
    }

    [Authored] public Closeness closeness = null!;
    [Authored] public Level level = null!;
    [Authored] public Sprite classSeason = null!, type = null!;
    [Authored] public Picture imgChr = null!;

    /// <summary>
    /// The card's frames: for each rarity from N to SSR one plain, one bloomed once and one in full bloom.
    /// </summary>
    [Authored] public SceneObject[] rarity = [];
    [Authored] public BestSeason bestSeason = null!;

    AppResourceManager.Request? m_request;
    string? m_animationName;

    /// <summary>The path of the picture that was asked for last; empty for none.</summary>
    string m_picturePath = "";

    /// <param name="cardNumber">Null or <see cref="NoNumber"/> for an empty place.</param>
    /// <param name="unitType">What the unit is for. Units for shows show event favours; units for lessons show
    /// closeness, too.</param>
    /// <param name="showsBadgeEffect">Whether the favour's badge appears with an effect.</param>
    public void Init(long? cardNumber, Tag tagName, UnitType unitType, bool showsBadgeEffect)
    {
        DisableAll();
        var card = SysUser.GetCardObject(cardNumber ?? NoNumber);
        if (card != null) SetOption(card.card_no, unitType, showsBadgeEffect);
        SetTexture(card?.card_id ?? NoNumber, isLoadAsync: true, tagName);
    }

    /// <summary>Shows everything about a card except its picture.</summary>
    public void SetOption(long cardNo, UnitType unitType, bool showsBadgeEffect)
    {
        if (SysUser.GetCardObject(cardNo) is { } ownCard) SetOption(ownCard, unitType, showsBadgeEffect);
        else DisableAll();
    }

    /// <summary>Shows the level that a running level-up has reached.</summary>
    public void ShowLevel(int cardLevel, int maxLevel)
    {
        level.num.Text = cardLevel.ToString();
        level.max.Enabled = cardLevel >= maxLevel;
    }

    /// <summary>Shows a card that the player has, or will have.</summary>
    public void Init(UCardObject? ownCard, Tag tagName)
    {
        DisableAll();
        if (ownCard != null) SetOption(ownCard, UnitType.None, showsBadgeEffect: false);
        SetTexture(ownCard?.card_id ?? NoNumber, isLoadAsync: true, tagName);
    }

    void SetOption(UCardObject ownCard, UnitType unitType, bool showsBadgeEffect)
    {
        DisableAll();
        if (SysMaster.GetCardObject(ownCard.card_id) is not { } card) return;
        var season = UICardIcon.getSeason((Sys.TeamType)(SysMaster.GetCharaObject(card)?.team_type ?? 0));
        classSeason.Name = season == UICardIcon.Season.None ? "" : $"Icon_Class0{(int)season}";
        type.Name = Enum.IsDefined((Sys.AttrType)card.attr_type) ? $"Icon_Type0{card.attr_type}" : "";
        level.num.Text = ownCard.card_level.ToString();
        level.max.Enabled = ownCard.card_level >= SysMaster.GetCardMaxLevel(ownCard.card_id);
        SysUser.SetIntimacy(SysUser.GetIntimacy(ownCard.card_id), SysMaster.GetIntimacyMax_02(card.rarity),
            closeness.gauge01, closeness.gauge02, closeness.gauge03, closeness.gaugeBase01, closeness.gaugeBase02,
            closeness.gaugeBase03, showsOnlyNeededGauges: true);
        // Each rarity has a frame for each stage of bloom.
        const int framesPerRarity = Sys.BloomCountMax + 1;
        int frameIndex = (card.rarity - 1) * framesPerRarity + card.bloom;
        if (card.bloom is >= 0 and <= Sys.BloomCountMax && (uint)frameIndex < rarity.Length)
            rarity[frameIndex].Active = true;
        EnableCloseness(unitType == UnitType.Lesson);
        if (unitType is UnitType.Lesson or UnitType.Performance)
            SetBestSeason(SysMaster.GetSeasonBadgeList(SysMaster.GetBoostCardObjectList(), card.card_id),
                unitType, showsBadgeEffect);
        EnableClass(true);
        EnableGroup(true);
        EnableLevel(true);
    }

    public void SetTexture(int cardID, bool isLoadAsync, Tag tagName)
    {
        StopSetTexture();
        string path = m_picturePath = SysPath.GetCard05(cardID);
        if (!isLoadAsync) SetTexture(AppResourceManager.Load<Texture>(path, tagName));
        else if (AppResourceManager.IsDownloaded(path))
            m_request = AppResourceManager.LoadRequest<Texture>(SetTexture, path, tagName);
        // A card that joined after the screen's downloads has no picture yet.
        else AppResourceManager.Download(path, tagName, _ =>
        {
            if (!IsDiscarded && m_picturePath == path) SetTexture(cardID, isLoadAsync: true, tagName);
        });
    }

    public void SetTexture(Texture? texture) => imgChr.Texture = texture;

    /// <summary>Cancels a picture that is still loading.</summary>
    public void StopSetTexture()
    {
        if (m_request is { IsDone: false }) m_request.Abort();
        m_request = null;
        m_picturePath = "";
    }

    public void EnableCloseness(bool enable) => closeness.parentCloseness.Active = enable;
    public void EnableClass(bool enable) => classSeason.Object.Active = enable;
    public void EnableGroup(bool enable) => type.Object.Active = enable;
    public void EnableLevel(bool enable) => level.parentLevel.Active = enable;

    public void DisableAll()
    {
        EnableCloseness(false);
        EnableClass(false);
        EnableGroup(false);
        EnableLevel(false);
        foreach (var frame in rarity) frame.Active = false;
        PlayAnime(AnimeOff, hasEffect: false);
    }

    void SetBestSeason(List<UICardIcon.SeasonBadge> badges, UnitType unitType, bool showsBadgeEffect)
    {
        // An event favours other cards in lessons than elsewhere, and marks them with other badges. The last badge in
        // the list counts, so the greatest has to come last.
        bool isLesson = unitType == UnitType.Lesson;
        var fittingBadges = badges.Where(badge => IsForLessons(badge) == isLesson);
        if (isLesson) fittingBadges = fittingBadges.OrderDescending();
        var (season, revival) = SeasonSprites.Of([.. fittingBadges]);
        if (season == null && revival == null) return;
        (bestSeason.m_base.Name, bestSeason.m_baseR.Name) = (SpriteNameSeason + season, SpriteNameSeason + revival);
        bool hasBothBadges = season != null && revival != null;
        string animationOfOneBadge = season != null ? AnimeOnNormal : AnimeOnRevival;
        string animationName = hasBothBadges ? AnimeLoop : animationOfOneBadge;
        PlayAnime(animationName, showsBadgeEffect && !isLesson);

        static bool IsForLessons(UICardIcon.SeasonBadge badge) =>
            badge is UICardIcon.SeasonBadge.BestSeasonLesson or UICardIcon.SeasonBadge.PutiSeasonLesson;
    }

    void PlayAnime(string name, bool hasEffect)
    {
        m_animationName = name;
        bestSeason.m_effSeason.Active = hasEffect;
        bestSeason.m_uiTable.ArrangeSoon();
        AnimatorHelper.Get(bestSeason.m_boostAnime).Play(name);
    }

    protected override void Shown()
    {
        if (m_animationName != null) AnimatorHelper.Get(bestSeason.m_boostAnime).Play(m_animationName);
    }
}
