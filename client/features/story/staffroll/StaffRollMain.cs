namespace Quorel.Features.Story;

/// <summary>The title rises, the names follow, and the last one stays. A tap on the way asks whether to leave, and one at the end leaves.</summary>
public abstract class StaffRollMain : Component
{
    /// <summary>What a window shows of the credits, and the one thing that moves on while they wait.</summary>
    public const float Page = 640;
    public const string Flicker = "Flicker";

    [Authored] SceneObject m_roll = null!, m_head = null!, m_role = null!, m_name = null!, m_end = null!;
    [Authored] SceneObject[] m_passing = [];
    [Authored] Animator m_last = null!;
    [Authored] TouchArea m_tap = null!;

    readonly List<Animator> m_still = [];
    StaffRollBGMData m_bgm = new();
    Action? m_leave;
    AppCueSheet? m_music;
    string m_cueSheetName = "";
    bool m_paused, m_begun, m_stopped, m_over;

    protected float TotalTime { get; private set; }
    protected float MusicTime => m_bgm.length;
    protected float IntroTime => m_bgm.introTime;

    /// <summary>How far the credits rise after the title's page.</summary>
    protected float Length { get; private set; }

    protected virtual void Setting(StaffRollDataAsset data) { }
    protected virtual void LateUpdate() { }

    public void Begin(StaffRollDataAsset data, Action leave)
    {
        (m_bgm, m_leave) = (data.bgmList.FirstOrDefault() ?? new(), leave);
        foreach (var row in data.labelList)
        {
            var pattern = row.place switch { "head" => m_head, "role" => m_role, _ => m_name };
            var label = Template.Of(pattern).Copy(m_roll, Keep.Nothing);
            label.Active = true;
            label.Place = new(pattern.Place.X, -Page / 2 - row.row, 0);
            label.Get<Label>()!.Text = row.body;
        }
        Length = data.labelList.Count == 0 ? 0 : Page / 2 + data.labelList[^1].row;
        foreach (var used in (SceneObject[])[m_head, m_role, m_name, m_end]) used.Active = false;
        // It's never quite the same evening.
        int passes = Random.Shared.Next(Math.Max(1, m_passing.Length));
        for (int i = 0; i < m_passing.Length; i++) m_passing[i].Active = i == passes;
        Setting(data);

        m_cueSheetName = Path.GetFileName(m_bgm.path);
        m_music = AppCueSheetManager.Instance?.addCueSheetList(m_cueSheetName, false, m_bgm.path);
        m_music?.playBgm(m_bgm.cueName);
        TouchEvents.Of(m_tap).Click = _ => Tap();
        m_begun = true;
        Move();
    }

    // The clock is the game's own: names also rise where nothing is heard.
    protected override void Tick(float step)
    {
        if (!m_begun || m_paused) return;
        TotalTime += step;
        Move();
        LateUpdate();
        if (m_stopped || TotalTime < MusicTime - m_bgm.aidleTime) return;
        m_stopped = true;
        // Pebblo claps while the board turns.
        foreach (var animator in Object.All<Animator>())
            if (animator != m_last && animator.Has("In")) AnimatorHelper.Get(animator).Play("In");
        AnimatorHelper.Get(m_last).Play("In", _ => m_end.Active = m_over = true);
    }

    void Move()
    {
        float y = TotalTime < IntroTime
            ? Page * (Math.Clamp(TotalTime / Math.Max(m_bgm.titleScrollTime, 0.1f), 0, 1) - 1)
            : Length * Math.Clamp((TotalTime - IntroTime) / Math.Max(MusicTime - m_bgm.aidleTime - IntroTime, 0.1f), 0, 1);
        m_roll.Place = m_roll.Place with { Y = y };
    }

    /// <summary>Whoever has been away is asked.</summary>
    protected override void Paused(bool away)
    {
        if (away && m_begun && !m_paused && !m_stopped) Tap();
    }

    void Tap()
    {
        if (m_paused || m_stopped && !m_over) return;
        AppBasicCueSheet.ClickPlay();
        m_paused = true;
        if (m_over)
        {
            Leave();
            return;
        }
        m_music?.pause();
        HoldStill();
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_CancelOK(UIDialog.Icon.Caution, SysString.GetCommon(FixedStringAppStringCmn.ID.Skip_Confirm),
            SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Staffroll_Text01), _ => dialog.Out(_ =>
            {
                m_paused = false;
                m_music?.resume();
                foreach (var animator in m_still) animator.Weight = 1;
            }), _ => dialog.Out(_ => Leave()), App.UI.Front, AppSceneStaffRoll.TagName).InOnce();
    }

    /// <summary>All but the lamp.</summary>
    void HoldStill()
    {
        m_still.Clear();
        m_still.AddRange(Object.All<Animator>().Where(static animator => animator.Weight > 0 && animator.Object.Name != Flicker));
        foreach (var animator in m_still) animator.Weight = 0;
    }

    void Leave()
    {
        AppCueSheetManager.Instance?.removeCueSheet(m_cueSheetName);
        m_leave?.Invoke();
    }
}
