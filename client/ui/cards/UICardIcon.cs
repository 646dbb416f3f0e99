namespace Quorel.Ui.Cards;

/// <summary>
/// A card as a small square, as all lists show it. It shows its picture and nothing else until its owner fills and
/// switches on the marks around it: <see cref="SetLevel"/> and <see cref="EnableLevel"/>, and so on.
/// </summary>
public sealed partial class UICardIcon : AutoHierarchy
{
    /// <summary>The card id of an empty place.</summary>
    public const int NoNumber = -1;
    const string Loop = "Loop", On_Season = "On_Season", Loop_Season = "Loop_Season", On_SeasonR = "On_SeasonR",
        Loop_SeasonR = "Loop_SeasonR", Off = "Off";

    /// <summary>The number of the special sprite for the second star of an SSR card in full bloom.</summary>
    const int FullBloomStar = 5;

    /// <summary>The places of the marks for troupe and attribute in the icon's grid.</summary>
    const int ClassMark = 0, GenreMark = 1;

    // Sprite names by number. They are made once, since icons are filled anew while lists scroll.
    static readonly string[] s_classSprites = CreateSpriteNames<Season>("Icon_Class"),
        s_typeSprites = CreateSpriteNames<Group>("Icon_Type");
    static readonly string[] s_ribbonSprites = [.. Enum.GetNames<Ribbon>().Select(static name => "Ribbon_" + name)];
    static readonly string[] s_starSprites =
        [.. Enumerable.Range(0, FullBloomStar + 1).Select(static number => $"Plus_Rarity{number:00}")];

    [Authored] Picture m_texture = null!;
    [Authored] TouchArea m_col = null!;
    [Authored] SceneObject m_indicator = null!, m_selectFrame = null!, m_disableFilter = null!;
    [Authored] CommonCardGauges m_closeness = null!, m_evolution = null!, m_training = null!;
    [Authored] CommonCardLevel m_level = null!;
    [Authored] CommonLabelObject m_paramTotal = null!, m_paramCo = null!, m_paramAc = null!, m_paramSr = null!;
    [Authored] CommonObjects m_grid = null!;
    [Authored] SceneObject m_lock = null!;
    [Authored] CommonSpriteObject m_ribbon = null!;
    [Authored] CommonLabelObject m_badgeCount = null!;
    [Authored, Plays(Off, Loop, On_Season, Loop_Season, On_SeasonR, Loop_SeasonR)] Animator m_badgeSeason = null!;
    [Authored] CommonSpriteObject m_badgeSeasonSyun = null!, m_badgeSeasonSyunRevival = null!;
    [Authored] Animator m_badgeSeasonEffect = null!, m_new = null!;
    [Authored] CommonObjects m_rarity = null!, m_join = null!;

    /// <summary>The badges of a card that a running event, or an encore, favours.</summary>
    CommonSpriteObject EventBadge => m_badgeSeasonSyun;
    CommonSpriteObject EncoreBadge => m_badgeSeasonSyunRevival;

    /// <summary>The note that tells whether the card took part in an event.</summary>
    CommonObjects Participation => m_join;
    [Authored] CommonLabelObject m_note = null!;

    AppResourceManager.Request? m_request;
    Tag? m_tagName;
    string? m_currentAnimeName;
    bool m_isIndicator;
    Action<Texture?>? m_onTextureLoaded;

    /// <summary>The latest request for the icon's picture, under way or done. The icon's owner may abort it.</summary>
    public AppResourceManager.Request? Request => m_request;
    public TouchArea col => m_col;

    /// <summary>The entry of a card grid that this icon shows now. Only the grid sets it.</summary>
    public CardIconManager.VirtualData? VirtualData { get; set; }

    public void SetTexture(int cardID, bool isLoadAsync, Tag tagName) =>
        SetTexture(SysPath.GetCardIcon(cardID), isLoadAsync, tagName);

    /// <param name="isLoadAsync">Whether the picture loads in the background, under a loading sign, instead of at
    /// once.</param>
    public void SetTexture(string path, bool isLoadAsync, Tag tagName)
    {
        m_tagName = tagName;
        // An earlier request could end later and replace the new picture.
        if (m_request is { IsDone: false }) m_request.Abort();
        if (!isLoadAsync)
        {
            SetTexture(AppResourceManager.Load<Texture>(path, tagName));
            return;
        }
        m_request = AppResourceManager.LoadRequest(m_onTextureLoaded ??= SetTexture, path, tagName);
        EnableIndicator(true);
    }

    public void SetTexture(Texture? texture)
    {
        EnableIndicator(false);
        m_texture.Texture = texture;
    }

    public void EnableIndicator(bool enable)
    {
        if (enable == m_isIndicator || enable && m_request is not { IsDone: false }) return;
        m_indicator.Active = m_isIndicator = enable;
    }

    [ForPatches] public void ReleaseTexture() => AppResourceManager.Release(m_texture.Texture, m_tagName);

    public void EnableCloseness(bool enable) => enableScale(m_closeness, enable);
    public void EnableEvolution(bool enable) => enableScale(m_evolution, enable);
    public void EnableTraining(bool enable) => enableScale(m_training, enable);
    public void EnableLevel(bool enable) => enableScale(m_level, enable);
    public void EnableLevelMax(bool enable) => m_level.EnableMax(enable);
    public void EnableParamTotal(bool enable) => enableScale(m_paramTotal, enable);
    public void EnableParamCo(bool enable) => enableScale(m_paramCo, enable);
    public void EnableParamAc(bool enable) => enableScale(m_paramAc, enable);
    public void EnableParamSr(bool enable) => enableScale(m_paramSr, enable);
    public void EnableCountBadge(bool enable) => enableScale(m_badgeCount, enable);
    public void EnableRibbon(bool enable) => enableScale(m_ribbon, enable);
    public void EnableRarity(bool enable) => enableScale(m_rarity, enable);
    public void EnableJoin(bool enable)
    {
        enableScale(Participation, enable);
        if (enable) enableScale(m_grid, false); // they share the upper edge
    }

    public void EnableFrame(bool enable) => enableScale(m_selectFrame, enable);
    public void EnableLock(bool enable) => enableScale(m_lock, enable);
    public void EnableFilter(bool enable) => enableScale(m_disableFilter, enable);
    public void EnableClass(bool enable) => EnableInGrid(ClassMark, enable);
    public void EnableGroup(bool enable) => EnableInGrid(GenreMark, enable);

    public void EnableNew(bool enable)
    {
        enableAnime(m_new, enable);
        enableScale(m_new, enable);
    }

    public void EnableSeasonBadge(bool enable)
    {
        enableScale(m_badgeSeasonEffect, false);
        enableScale(m_badgeSeason, enable);
    }

    /// <summary>Hides all marks, but not the picture.</summary>
    public void DisableAll()
    {
        EnableCloseness(false);
        EnableClass(false);
        EnableCountBadge(false);
        EnableEvolution(false);
        EnableGroup(false);
        EnableLevel(false);
        EnableLevelMax(false);
        EnableNew(false);
        EnableParamAc(false);
        EnableParamCo(false);
        EnableParamSr(false);
        EnableParamTotal(false);
        EnableRibbon(false);
        EnableSeasonBadge(false);
        EnableTraining(false);
        EnableFrame(false);
        EnableLock(false);
        EnableFilter(false);
        EnableRarity(false);
        EnableJoin(false); // the note that the card took part in an event
        ShowNote(null);
    }

    /// <summary>Shows a short text over the icon's lower edge; null hides it.</summary>
    public void ShowNote(string? text)
    {
        enableScale(m_note, text != null);
        if (text != null) m_note.SetLabel(text);
    }

    public void SetCloseness(int closenessNum, int max) => m_closeness.SetIntimacy(closenessNum, max);
    public void SetEvolution(int bloomCount, int bloom_group_id) =>
        m_evolution.SetBloom(bloomCount, bloom_group_id, isMyCard: true);
    public void SetTraining(int trainingCount) => m_training.SetTraining(trainingCount);
    public void SetLevel(int levelNum) => m_level.SetLabel(levelNum);
    public void SetParamTotal(int paramNum) => m_paramTotal.SetLabel(paramNum);
    public void SetParamCo(int paramNum) => m_paramCo.SetLabel(paramNum);
    public void SetParamAc(int paramNum) => m_paramAc.SetLabel(paramNum);
    public void SetParamSr(int paramNum) => m_paramSr.SetLabel(paramNum);
    public void SetCountBadge(int countNum) => m_badgeCount.SetLabel(countNum);
    public void SetClass(Season type) => m_grid.Get<Sprite>(ClassMark)!.Name = s_classSprites[(int)type];
    public void SetClass(Sys.TeamType team_type) => SetClass(getSeason(team_type));
    public void SetGroup(Group group) => m_grid.Get<Sprite>(GenreMark)!.Name = s_typeSprites[(int)group];
    public void SetGroup(Sys.AttrType attrType) => SetGroup(getGroup(attrType));
    public void SetRibbon(Ribbon ribbonType) => m_ribbon.SetSprite(s_ribbonSprites[(int)ribbonType]);

    /// <summary>Shows a star for each stage of bloom. The rarity decides how the stars look.</summary>
    public void SetRarity(Sys.Rarity rarity, int evolutionNum)
    {
        Sprite firstStar = m_rarity.Get<Sprite>(index: 0)!, secondStar = m_rarity.Get<Sprite>(index: 1)!;
        enableScale(firstStar, evolutionNum > 0);
        enableScale(secondStar, evolutionNum > 1);
        firstStar.Name = s_starSprites[(int)rarity];
        bool isBestCard = rarity == Sys.Rarity.SSR && evolutionNum == Sys.BloomCountMax;
        int secondStarIndex = isBestCard ? FullBloomStar : (int)rarity;
        secondStar.Name = s_starSprites[secondStarIndex];
    }

    /// <param name="isEffect">Whether the badge appears with an effect.</param>
    public void SetSeasonBadge(IReadOnlyList<SeasonBadge>? badgeTypes, bool isEffect)
    {
        var (season, revival) = SeasonSprites.Of(badgeTypes);
        bool hasSeasonBadge = season != null, hasRevivalBadge = revival != null;
        string state = Off;
        if (hasSeasonBadge && hasRevivalBadge) state = Loop;
        else if (hasSeasonBadge) state = isEffect ? On_Season : Loop_Season;
        else if (hasRevivalBadge) state = isEffect ? On_SeasonR : Loop_SeasonR;
        EventBadge.SetSpriteStr(season ?? "");
        EncoreBadge.SetSpriteStr(revival ?? "");
        m_currentAnimeName = state == Off ? null : state;
        AnimatorHelper.Get(m_badgeSeason).Play(state);
        m_badgeSeason.Object.Get<LoopAnimation>()?.Synchronism(state);
        enableScale(m_badgeSeasonEffect, isEffect);
    }

    public void SetJoin(JoinType joinType)
    {
        if (!Enum.IsDefined(joinType)) return;
        Participation.Get<Label>(index: 0)!.Text = (Common.JoinType01 + (int)joinType).Text();
        const int usualColour = 0, participantColour = 1;
        Participation.Get<UILabelColorContainer>(index: 0)!.ApplyColorIndex =
            joinType >= JoinType.Joined ? participantColour : usualColour;
    }

    /// <summary>Stops the icon from passing drags on to a list behind it.</summary>
    public void DisabledScrollViewItem() => Object.GetOrAdd<DragForwarder>().Enabled = false;

    protected override void Shown()
    {
        if (!m_currentAnimeName.IsNullOrWhiteSpace()) AnimatorHelper.Get(m_badgeSeason).Play(m_currentAnimeName);
    }

    protected override void Reset()
    {
        setHierarchy(out m_texture, "Img_Chr");
        setHierarchy(out m_col, "CardIcon");
        setHierarchy(out m_indicator, "Ctrl_Indicator");
        setHierarchy(out m_selectFrame, "SelectFrame");
        setHierarchy(out m_disableFilter, "DisableFilter");
        setHierarchy(out m_closeness, "Belt_Closeness");
        setHierarchy(out m_evolution, "Belt_Evolution");
        setHierarchy(out m_training, "Belt_Training");
        setHierarchy(out m_level, "Belt_Level");
        setHierarchy(out m_paramTotal, "Belt_ParamTotal");
        setHierarchy(out m_paramCo, "Belt_ParamCo");
        setHierarchy(out m_paramAc, "Belt_ParamAc");
        setHierarchy(out m_paramSr, "Belt_ParamSr");
        setHierarchy(out m_grid, "Grid");
        setHierarchy(out m_lock, "Lock");
        setHierarchy(out m_ribbon, "Ribbon");
        setHierarchy(out m_badgeCount, "Badge_Count");
        setHierarchy(out m_badgeSeason, "Badge_Season");
        setHierarchy(out m_badgeSeasonSyun, "Season");
        setHierarchy(out m_badgeSeasonSyunRevival, "SeasonR");
        setHierarchy(out m_badgeSeasonEffect, "Eff_Season");
        setHierarchy(out m_new, "New");
        setHierarchy(out m_rarity, "Rarity");
        setHierarchy(out m_join, "Join");
        setHierarchy(out m_note, "Note");
    }

    static string[] CreateSpriteNames<T>(string name) where T : struct, Enum =>
        [.. Enum.GetValues<T>().Select(value => $"{name}{Convert.ToInt32(value):00}")];

    static void enableAnime(Animator animator, bool enable)
    {
        animator.Enabled = enable;
        if (!enable && animator.Object.Get<Widget>() is { } widget) widget.Alpha = 1;
    }

    static void enableScale(Component part, bool enable) => enableScale(part.Object, enable); // shows or hides by size

    /// <summary>
    /// Shows or hides a part by its size, which costs less than switching the part while a list scrolls.
    /// </summary>
    static void enableScale(SceneObject part, bool enable)
    {
        if (enable && !part.Active) part.Active = true;
        part.Scale = enable ? Vector3.One : Vector3.Zero;
    }

    /// <summary>
    /// Switches the troupe's or the attribute's mark; the other one moves into the place of a hidden mark.
    /// </summary>
    void EnableInGrid(int index, bool enable)
    {
        enableScale(m_grid, true);
        var mark = m_grid.Get<Sprite>(index)!.Object;
        if (mark.Active != enable) mark.Active = enable;
        m_grid.Get<Grid>(index: 0)!.Arrange();
    }
}
