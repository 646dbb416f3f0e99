/*
 * Lets the player turn the town by drag, flick or jump button until a place lies on top, and start
 * work there or leave. onAwake must run before onStart, because it stores the map that the touch
 * handlers and SpotSelectInit use. From then on Tick moves the map and shows or hides the place's
 * panel by what has come to the top. IsChoosingPlace is the common gate: while it is false, Tick,
 * jumps, drags, flicks and leaving do nothing.
 */
namespace Quorel.Features.Work;

/// <summary>
/// The town, in which the player looks for a place to work. The other half of the class runs the shift.
/// </summary>
public sealed partial class ArbeitMain : Component
{
    [Authored] ArbeitMainTitle m_title = null!;
    [Authored] ArbeitMainSpotInfo m_spotInfo = null!;
    [Authored] ArbeitMainBalloon m_balloon = null!;
    [Authored] ArbeitMainJumpBtn m_placeButtons = null!;
    [Authored] ArbeitMainScore m_score = null!;
    [Authored] SceneObject m_tapLink = null!, m_tapHand = null!, m_audienceLink = null!, m_wordsLink = null!;

    readonly ArbeitDialogManager m_dialog = new();
    ArbeitMapMain m_map = null!;
    ArbeitMapMainAudience m_audience = null!;
    ArbeitTutorialMain? m_tutorialMain;

    /// <summary>Whether a finger has been lifted since this was last set to false.</summary>
    bool m_hasTapped;

    public ArbeitMainScore Score => m_score;

    /// <summary>The parent of the flying targets.</summary>
    public SceneObject TapLink => m_tapLink;

    /// <summary>Whether the player can turn the town and leave it: no shift has begun.</summary>
    public bool IsChoosingPlace { get; private set; }
    public bool IsBackOk => IsChoosingPlace;
    public int SpotId => m_map.SpotId;

    static ArbeitDataManager Data => ArbeitDataManager.Instance!;
    /// <summary>
    /// Turns window pixels into units of the UI: with a window 1920 pixels high and a root of 960
    /// units it is 2, so a flick of 300 pixels counts as 150 units. It is worked out at each read
    /// and so follows a resized window.
    /// </summary>
    static float PixelsPerUnit => Scene.Current.Painter.Size.Y / UiRoot.HeightIn(Scene.Current.Painter.Size);
    bool CanTurnTown => IsChoosingPlace && m_tutorialMain == null && AppAndroidBackManager.CanOpenDialog();

    void MarkReadyPlaces() => m_map.MarkOnOff(Data.Spot.SpotList);

    public void onAwake(ArbeitMapMain map)
    {
        m_map = map;
        MarkReadyPlaces();
        m_audience = ArbeitMapMainAudience.Create(AppSceneArbeit.Path.GetAreaAudience(Data.AreaId),
            m_audienceLink, AppSceneArbeit.TagName);
        m_title.Init(LeaveTown);
        m_title.SetTitle(Arm_Title01.Text(), Arm_Title01_FlowText01.Text(), Arm_Title01_FlowText02.Text());
        m_placeButtons.SetActives();
        m_placeButtons.Regist(spot => Run(SpotJump(spot)));
        m_score.Object.Active = false;
        m_balloon.Off();
    }

    public void onStart()
    {
        var touches = TouchManager.Instance!;
        touches.OnPress += (_, _, isDown) =>
        {
            // The end of a drag counts as well as a short tap, so code that waits for a tap has to
            // clear the flag first.
            if (!isDown) m_hasTapped = true;
            else m_map.SpotSelectOnPressDown();
        };
        touches.OnDrag += (_, _, offset) =>
        {
            if (CanTurnTown) m_map.SpotSelectOnDrag(offset.X);
        };
        touches.OnFlick += (touch, _) =>
        {
            if (CanTurnTown && touch.swipe is { dir: TouchManager.SwipeDir.Left or TouchManager.SwipeDir.Right } swipe)
                m_map.SpotSelectOnFlick(swipe.vec2.X / PixelsPerUnit, swipe.time);
        };
        m_spotInfo.RegitBtnStart(StartWork);
        SpotSelectInit();
        m_map.PlayArrival();
        // The tutorial object is stored before its onStart runs, so CanTurnTown is already false
        // by then.
        if (ArbeitTutorialMain.IsTutorial()) (m_tutorialMain = new()).onStart();
        else ArbeitSoundManager.Instance!.Voice.PlayStart();
    }

    /// <summary>Leaves the town, but neither during the tutorial nor during a shift.</summary>
    public void LeaveTown()
    {
        if (!CanTurnTown || m_map.AreActorsJumping) return;
        AppBasicCueSheet.ClosePlay();
        AppUICollider.BlockTouches();
        AppSceneArbeitUnitSel.Open();
    }

    void SpotSelectInit()
    {
        IsChoosingPlace = true;
        m_title.In(finishDel: null, thenAllowsTouches: true);
        m_placeButtons.In(finishDel: null, thenAllowsTouches: true);
        m_placeButtons.LightButtonOf(SpotId);
        m_spotInfo.In(Data.Spot.GetSpotData(SpotId)!);
    }

    protected override void Tick(float step)
    {
        if (!IsChoosingPlace) return;
        // Read before MoveUpdate, which can bring another place to the top. If place 3 gives way
        // to place 4 while the panel is open, the comparison below fails and the panel is filled
        // anew.
        int previousSpotId = SpotId;
        MarkReadyPlaces();
        m_placeButtons.UpdateClocks();
        m_map.MoveUpdate(step);
        // During a jump the panel stays away, so the places that pass by don't flash up in it.
        if (m_map.AreActorsJumping) return;
        if (ArbeitDataSpot.IsNearPlace(m_map.CurrentAreaAngle) && Data.Spot.IsSpotOpen(SpotId))
        {
            if (m_spotInfo.IsDisp && previousSpotId == SpotId) return;
            ArbeitSoundManager.Instance!.SE.PlayDispSpot();
            m_placeButtons.LightButtonOf(SpotId);
            m_spotInfo.In(Data.Spot.GetSpotData(SpotId)!);
        }
        else if (m_spotInfo.IsDisp)
        {
            m_placeButtons.UnlightAll();
            m_spotInfo.Out();
        }
    }

    IEnumerator SpotJump(int spotId)
    {
        // A jump to the place already on top does nothing, but if the town stands between two
        // places, even the current one may be jumped to.
        if (!IsChoosingPlace || m_map.AreActorsJumping
            || (ArbeitDataSpot.IsNearPlace(m_map.CurrentAreaAngle) && m_map.IsCurrentSpot(spotId)))
            yield break;
        ArbeitSoundManager.Instance!.SE.PlayWarp();
        AppUICollider.BlockTouches();
        // The panel isn't brought back here: once the actors have landed, Tick finds it hidden and
        // opens it for the new place.
        m_spotInfo.Out();
        yield return m_map.SetSpotJump(spotId);
        m_placeButtons.LightButtonOf(spotId);
        AppUICollider.UnblockTouches();
    }
}
