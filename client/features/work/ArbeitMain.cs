using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringArbeitMain.ID;

namespace Quorel.Features.Work;

/// <summary>The town, in which the player looks for a place. What happens there is told in the other half.</summary>
public sealed partial class ArbeitMain : Component
{
    public const string Path = "Prefab/UI/ArbeitMain/ArbeitMain";

    [Authored] CommonAnimatorObject m_title = null!;
    [Authored] TitleBarText m_bar = null!;
    [Authored] SceneObject m_btnBack = null!, m_tapLink = null!;
    [Authored] ArbeitMainSpotInfo m_spotInfo = null!;
    [Authored] ArbeitMainJumpBtn m_jumpBtn = null!;
    [Authored] ArbeitMainScore m_score = null!;
    [Authored] ArbeitMainBalloon[] m_balloon = [];
    [Authored, Plays("Audience_In", "Audience_Out", "Audience_Off")] Animator m_audience = null!;
    [Authored] SceneObject m_rowA = null!;

    ArbeitMapMain m_map = null!;
    ArbeitDataSpot m_places = null!;
    ArbeitDataChara m_pair = null!;
    ArbeitDataAsset m_level = null!;
    ArbeitInGame m_game = null!;
    int m_areaId;

    /// <summary>The player turns the town.</summary>
    bool m_choosing;

    /// <summary>A finger has left the window since somebody looked.</summary>
    bool m_tapped;

    static bool IsLed => SysRequestTutorial.GetMainTutorialID() == (int)TutorialMainDef.ID.ArbeitMain_Navi;
    ArbeitDataSpot.SpotData Spot => m_places.SpotList[m_map.SpotId - 1];

    public void OnAwake(ArbeitMapMain map, int areaId, ArbeitDataSpot places, ArbeitDataChara pair, ArbeitDataAsset level, float gameTime)
    {
        (m_map, m_areaId, m_places, m_pair, m_level) = (map, areaId, places, pair, level);
        m_game = new(level, gameTime, m_tapLink, m_score) { Ticked = Tick };
        m_bar.Init();
        m_bar.SetText(WorkText.Of(Words.Arm_Title01), WorkText.Of(Words.Arm_Title01_FlowText01), WorkText.Of(Words.Arm_Title01_FlowText02), null);
        AppClickSoundEventClick.Get(m_btnBack).Click += _ => Back();
        m_spotInfo.RegitBtnStart(StartShift);
        m_jumpBtn.Regist(places.SpotList, spot => Run(Jump(spot)));
        m_score.Object.Active = false;
        foreach (var balloon in m_balloon) balloon.Object.Active = false;
    }

    public void OnStart()
    {
        var touches = TouchManager.Instance!;
        touches.OnPress += Press;
        touches.OnDrag += (_, _, way) =>
        {
            if (CanTurn) m_map.Drag(way.X / PixelsAUnit);
        };
        touches.OnFlick += (touch, _) =>
        {
            if (CanTurn && touch.swipe is { dir: TouchManager.SwipeDir.Left or TouchManager.SwipeDir.Right } swipe) m_map.Flick(swipe.vec2.X / PixelsAUnit, swipe.time);
        };
        Choose();
        if (IsLed) TutorialMainManager.Instance?.InNavi(TutorialMainDef.ID.ArbeitMain_Navi, static () =>
            TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.Arbeit, null));
        else ArbeitSoundManager.Instance?.PlayStart();
    }

    /// <summary>Whoever is on his first shift stays for it, and whoever works finishes that.</summary>
    public void Back()
    {
        if (!m_choosing || m_map.Charactor.IsJumping || IsLed || !AppAndroidBackManager.CanInDialog()) return;
        AppBasicCueSheet.ClosePlay();
        AppUICollider.On();
        AppSceneArbeitUnitSel.Open();
    }

    static float PixelsAUnit => Scene.Current.Painter.Size.Y / UiRoot.HeightIn(Scene.Current.Painter.Size);
    bool CanTurn => m_choosing && !m_map.Charactor.IsJumping && !IsLed && AppAndroidBackManager.CanInDialog();

    void Press(TouchManager.TouchData touch, SceneObject thing, bool down)
    {
        if (!down) m_tapped = true;
        else if (m_isPlaying && !m_isAway) m_game.Touch(touch.currentPos);
        else m_map.Hold();
    }

    void Choose()
    {
        m_choosing = true;
        m_title.In(null, true);
        m_jumpBtn.In(null, true);
        m_jumpBtn.Control(Spot.SpotId);
        m_spotInfo.Show(Spot);
    }

    protected override void Tick(float step)
    {
        if (!m_choosing) return;
        int before = m_map.SpotId;
        m_map.MoveUpdate(step);
        if (m_map.Charactor.IsJumping) return;
        if (m_map.IsInFront && Spot.IsOpen)
        {
            if (m_spotInfo.IsDisp && before == m_map.SpotId) return;
            ArbeitSoundManager.Instance?.PlayDispSpot();
            m_jumpBtn.Control(Spot.SpotId);
            m_spotInfo.Show(Spot);
        }
        else if (m_spotInfo.IsDisp)
        {
            m_jumpBtn.Control(0);
            m_spotInfo.Hide();
        }
    }

    protected override void FixedTick(float step) => m_bar.OnFixedUpdate();

    System.Collections.IEnumerator Jump(int spotId)
    {
        if (!m_choosing || m_map.Charactor.IsJumping || (m_map.IsInFront && spotId == m_map.SpotId)) yield break;
        ArbeitSoundManager.Instance?.PlayWarp();
        AppUICollider.On();
        m_spotInfo.Hide();
        yield return m_map.Jump(spotId);
        m_jumpBtn.Control(spotId);
        AppUICollider.Off();
    }
}
