using Quorel.Engine.Playing;

namespace Quorel.Features.Tutorial;

/// <summary>
/// Leads a new player over many screens: a guide speaks, the screen is darkened but for the target that is to be
/// tapped, and a hand points at that target. The component outlives the screens.
/// </summary>
public sealed class TutorialMainManager : SingletonComponent<TutorialMainManager>, IPersistentUi
{
    public enum AnchorType { T, C, B }

    public static readonly Tag TagName = new("TutorialMain");
    public const string PathNavi = "Prefab/UI/Tutorial/Tutorial_Navi", PathMask = "Prefab/UI/Tutorial/Tutorial_Mask",
        PathCursor = "Prefab/UI/Tutorial/Tutorial_Cursor", PathSpot = "Prefab/UI/Tutorial/RenderTexUI/BaseSpot",
        PathUIRoot = "Prefab/UI/Tutorial/RenderTexUI/UIRoot_RenderTexUI";

    /// <summary>The seconds for which a target has been lit when the callback of <see cref="InCursor"/> runs.</summary>
    const float FixedSecond = 3;

    /// <summary>The seconds in which the target has to turn up. Otherwise the screen is no longer darkened.</summary>
    const float SearchDuration = 3;

    /// <summary>
    /// The lit area is larger than the target on all sides. A ribbon that sticks out of the target by no more than this
    /// many units is lit anyway; for a longer one the lit area grows.
    /// </summary>
    const float RibbonMargin = 7;

    /// <summary>
    /// The number of taps outside the lit area that end a tour or a hint, but not the tutorial for new players.
    /// </summary>
    const int MaxTapsBeside = 3;

    readonly Procedure m_proc = new();
    AppCueSheet? m_cueSheet;
    TutorialUIRoot? m_root;
    TutorialMask? m_mask;
    TutorialNavi? m_navi;
    TutorialMainInfoAsset? m_info;
    TutorialMainInfoAsset.NaviData m_naviData = null!;
    (string key, string value)[] m_textArguments = [];
    int m_naviIndex, m_index = 1, m_restoringNumber, m_tapBesideCount;
    Action? m_finishDel, m_onPointedLongEnough;
    float m_second, m_searchTime;

    /// <summary>The seconds for which the light has stayed on its target.</summary>
    float TimeOnTarget { get => m_second; set => m_second = value; }

    /// <summary>
    /// The target that is lit, also while its object is still being looked for; null when there is none.
    /// </summary>
    TutorialMainInfoAsset.CursorData? m_cursor;
    SceneObject? m_target;
    bool m_isPulsing, m_appearsAtOnce;

    /// <summary>Whether the tutorial darkens the screen. Dialogs then don't darken it once more.</summary>
    public bool IsFilter { get; private set; }

    /// <summary>
    /// Called when the player has ended a tour or a hint by taps outside the lit area. Each new target resets this.
    /// </summary>
    public Action? OnDismissed { private get; set; }

    public static void Create()
    {
        if (Instance != null) return;
        var holder = new SceneObject("TutorialMain", AppSceneManager.Instance!.Object);
        AppTagManager.Attach(holder, TagName);
        AppSceneManager.AddPersistentUi(holder.Add<TutorialMainManager>());
        UIDialog.IsTutorialFilterOn = static () => Instance is { IsFilter: true };
    }

    public static void DownloadResource()
    {
        SysDownload.Download(SysSound.HestersVoice, TagName);
        SysDownload.DownloadAll(TagName, PathNavi, PathMask, PathCursor, PathSpot, PathUIRoot);
        SysDownload.DownloadAll(TagName, TutorialMainInfoAsset.AssetPath, TutorialNavi.PathFaces);
    }

    public static void Init()
    {
        if (Instance is { m_info: null } manager) manager.init();
    }

    public static void UnloadResource()
    {
        if (Instance == null) return;
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.HestersVoice.cueSheetName);
        AppTagManager.ReleaseTags(TagName);
    }

    void IPersistentUi.ChangeScene() { }
    void IPersistentUi.UnloadResource() => UnloadResource();

    /// <summary>The screen on which a step continues after a restart, or 0.</summary>
    public static ulong GetScreenId(int main_tutorial_id) =>
        Instance?.m_info?.scenes.Find(scene => scene.restoringNumber == main_tutorial_id)?.screenId ?? 0;

    public static void PlayVoice(int cueId)
    {
        if (Instance?.m_cueSheet is not { } voice) return;
        voice.stop();
        voice.playVoice(cueId.ToString());
    }

    public void OnFilter()
    {
        IsFilter = true;
        BlockTouches();
        m_root!.Filter.On();
    }

    public void OffFilter()
    {
        IsFilter = false;
        m_cursor = null;
        m_mask!.OffAll(staysBlocked: false);
        m_root!.OffAll();
        m_root.Filter.Off();
    }

    /// <summary>Removes the lit area and the hand. The screen stays darkened.</summary>
    public void OffCursor()
    {
        m_cursor = null;
        m_mask!.OffAll(staysBlocked: true);
        m_root!.OffAll();
    }

    public void InNavi(TutorialMainDef.ID id, Action? finishDel, params (string key, string value)[] args) =>
        InNavi((int)id, finishDel, args);

    /// <summary>Lets the guide say the text of a step. The next call for the same step says the next text.</summary>
    /// <param name="finishDel">Called when the guide has gone. The screen stays darkened.</param>
    public void InNavi(int tutorialStep, Action? finishDel, params (string key, string value)[] args)
    {
        bool isSameStep = tutorialStep == m_restoringNumber;
        m_index = isSameStep ? m_index + 1 : 1;
        m_restoringNumber = tutorialStep;
        var naviData = m_info!.navis.Find(navi => navi.restoringNumber == tutorialStep && navi.indexId == m_index);
        App.Assert(naviData != null, "ナビが設定されてません:" + tutorialStep);
        if (naviData == null)
        {
            finishDel?.Invoke();
            return;
        }
        m_naviData = naviData;
        m_naviIndex = 0;
        m_finishDel = finishDel;
        m_textArguments = args;
        IsFilter = true;
        BlockTouches();
        // The guide speaks about the new page, so she waits until the old one has gone.
        PageCover.RunWhenSeen(() =>
        {
            if (IsDiscarded || !IsFilter || m_naviData != naviData) return;
            OnFilter();
            NextNavi();
        });
    }

    /// <param name="onPointedLongEnough">Called when the target has been lit for three seconds.</param>
    public void InCursor(TutorialMainDef.CursorType type, Action? onPointedLongEnough = null)
    {
        if (!IsFilter && !PageCover.IsOn) m_root!.Filter.In();
        Point(type, onPointedLongEnough, atOnce: false);
    }

    /// <summary>Points at a target at once, without an animation.</summary>
    public void OnCursor(TutorialMainDef.CursorType type, Action? onPointedLongEnough = null)
    {
        if (!PageCover.IsOn) m_root!.Filter.On();
        Point(type, onPointedLongEnough, atOnce: true);
    }

    protected override void Tick(float step)
    {
        m_proc.Update();
        FollowTarget(step);
    }

    void init()
    {
        m_cueSheet = AppCueSheetManager.LoadSheet(SysSound.HestersVoice);
        m_info = AppResourceManager.Load<TutorialMainInfoAsset>(TutorialMainInfoAsset.AssetPath, TagName) ?? new();
        m_root = CreatePart<TutorialUIRoot>(PathUIRoot);
        m_mask = CreatePart<TutorialMask>(PathMask);
        m_navi = CreatePart<TutorialNavi>(PathNavi);
        m_mask.OnTapBeside = OnTapBeside;

        static T CreatePart<T>(string path) where T : Component =>
            AppUIManager.CreateInstance<T>(path, App.UI.Fore, TagName);
    }

    void BlockTouches()
    {
        m_mask!.BlockTouches();
        foreach (var cover in m_mask.TouchBlockers)
            AppAndroidBackManager.HandleKeysWhileActive(cover, onBack: OnBack, onEnter: OnEnter);
    }

    /// <summary>
    /// Handles a tap beside the target. In the lit area the tap still presses the target. A tour or a hint ends after a
    /// few taps outside that area.
    /// </summary>
    void OnTapBeside()
    {
        bool isInLight = m_cursor is { } cursor
            && m_root!.IsLit(cursor.anchorId, TouchSystem.Instance.CurrentFinger.Position);
        if (isInLight && TapTarget is { } tapTarget) TouchEvents.Of(tapTarget).Click?.Invoke(tapTarget);
        else if (SysUser.TutorialClear && ++m_tapBesideCount >= MaxTapsBeside) Dismiss();
    }

    /// <summary>
    /// What a tap into the lit area presses: the target, or what lies in front of the target, as on a poster.
    /// </summary>
    SceneObject? TapTarget =>
        m_target.LiveOrNull() is { } target && ScreenFinder.BoxOf(FindLitObject(target)) is var (lowCorner, highCorner)
            ? TouchSystem.Instance.FindTouched((lowCorner + highCorner) / 2, out _)
            : null;

    /// <summary>The object to light: the given one, or the row around it if only the row can be pressed.</summary>
    static SceneObject FindLitObject(SceneObject target)
    {
        bool canBePressed = target.FindFirst<TouchArea>() != null;
        return !canBePressed && target.FindAbove<TouchArea>() is { } row ? row.Object : target;
    }

    void Dismiss()
    {
        var onDismissed = OnDismissed;
        OffFilter();
        AppUser.Instance!.IsOnGuidedTour = false;
        FirstShow.Finish();
        onDismissed?.Invoke();
    }

    /// <summary>Handles the back key while the player is led, in place of the screen.</summary>
    void OnBack()
    {
        if (m_navi!.m_state == TutorialNavi.State.On) m_navi.Tap();
        else if (SysUser.TutorialClear && m_cursor != null) Dismiss();
        else if (AppAndroidBackManager.CanOpenDialog()) AppAndroidBackManager.InAppKillDialog();
    }

    /// <summary>Handles the enter key: the guide goes on, or the lit object is pressed.</summary>
    void OnEnter()
    {
        if (m_navi!.m_state == TutorialNavi.State.On) m_navi.Tap();
        else if (m_cursor != null && TapTarget is { } tapTarget) TouchEvents.Of(tapTarget).Click?.Invoke(tapTarget);
    }

    void NextNavi()
    {
        var navi = m_naviData.navis[m_naviIndex++];
        string text = m_textArguments.Aggregate(navi.text,
            static (text, argument) => text.Replace("{" + argument.key + "}", argument.value));
        bool isLast = m_naviIndex == m_naviData.navis.Count;
        m_navi!.Setup(navi.faceId, navi.cueId, text, isLast ? m_finishDel : NextNavi, isLast);
    }

    void Point(TutorialMainDef.CursorType cursorType, Action? onPointedLongEnough, bool atOnce)
    {
        if (onPointedLongEnough != null)
        {
            m_onPointedLongEnough = onPointedLongEnough;
            m_proc.Func = waitSpot;
        }
        m_cursor = m_info!.cursors[(int)cursorType];
        m_target = null;
        m_searchTime = 0;
        m_isPulsing = onPointedLongEnough != null;
        m_appearsAtOnce = atOnce;
        m_tapBesideCount = 0;
        OnDismissed = null;
        BlockTouches();
        FollowTarget(step: 0);
    }

    /// <summary>Keeps the target lit while pages come in, lists move and the window changes.</summary>
    void FollowTarget(float step)
    {
        if (m_cursor is not { } cursor || PageCover.IsOn) return;
        if (m_target is { IsDiscarded: false, ActiveInScene: true })
        {
            if (ScreenFinder.BoxOf(FindLitObject(m_target)) is { } box) MoveLight(box);
            return;
        }
        foreach (var candidate in ScreenFinder.FindByPath(cursor.target))
        {
            if (ScreenFinder.BoxOf(FindLitObject(candidate)) is not { } box) continue;
            m_target = candidate;
            MoveLight(box);
            m_root!.Show(cursor.anchorId, cursor.animeNameSpot, m_isPulsing, m_appearsAtOnce);
            m_mask!.Show(cursor.anchorId, cursor.animeNameCursor);
            return;
        }
        m_searchTime += step;
        if (m_searchTime < SearchDuration) return;
        App.LogError($"There is no {cursor.target} to point at");
        OffFilter();

        void MoveLight((Vector2 Low, Vector2 High) targetBox)
        {
            var litBox = targetBox;
            if (cursor.ribbon != "" && m_target.FindNamed(cursor.ribbon) is { ActiveInScene: true } ribbon
                && ScreenFinder.BoxOf(ribbon) is { } ribbonBox)
            {
                // A ribbon that sticks out at one side enlarges the lit area by as much at the opposite side, so that
                // the target stays in the middle.
                float ribbonMarginPixels = RibbonMargin * Canvas.Current.Size.Y / UiRoot.HeightIn(Canvas.Current.Size);
                var ribbonOverhang = Vector2.Max(targetBox.Low - ribbonBox.Low, ribbonBox.High - targetBox.High);
                var litMargin = Vector2.Max(ribbonOverhang - new Vector2(ribbonMarginPixels), Vector2.Zero);
                litBox = (targetBox.Low - litMargin, targetBox.High + litMargin);
            }
            m_root!.Follow(cursor.anchorId, litBox.Low, litBox.High);
            m_mask!.Follow(cursor.anchorId, targetBox, litBox);
        }
    }

    void waitSpot()
    {
        TimeOnTarget += Time.Step;
        if (TimeOnTarget < FixedSecond) return; // the light stays on its target
        var onPointedLongEnough = m_onPointedLongEnough;
        m_onPointedLongEnough = null;
        TimeOnTarget = 0;
        m_proc.Func = null;
        onPointedLongEnough?.Invoke();
    }
}
