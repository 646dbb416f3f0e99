namespace Quorel.Features.Story;

/// <summary>The title rises, the names follow, and the last one stays. A tap on the way asks whether to leave, and one at the end leaves.</summary>
public sealed class StaffRollMain : Component
{
    const float TitlePlace = 210, Below = -360;

    [Authored] SceneObject m_roll = null!, m_head = null!, m_role = null!, m_name = null!, m_end = null!;
    [Authored] TouchArea m_tap = null!;

    StaffRollDataAsset m_data = new();
    Action? m_leave;
    AppCueSheet? m_music;
    float m_time;
    bool m_paused, m_begun;

    float Length => m_data.labelList.Count == 0 ? 0 : m_data.labelList[^1].row;
    float RollEnd => m_data.length - m_data.aidleTime;
    public bool IsOver => m_begun && m_time >= RollEnd;

    public void Begin(StaffRollDataAsset data, Action leave)
    {
        (m_data, m_leave, m_begun) = (data, leave, true);
        foreach (var row in data.labelList)
        {
            var pattern = row.place switch { "head" => m_head, "role" => m_role, _ => m_name };
            var label = Template.Of(pattern).Copy(m_roll, Keep.Nothing);
            label.Active = true;
            label.Place = new(pattern.Place.X, -row.row, 0);
            label.Get<Label>()!.Text = row.body;
        }
        foreach (var used in (SceneObject[])[m_head, m_role, m_name, m_end]) used.Active = false;
        var song = SysSound.GetMusic(data.music);
        m_music = AppCueSheetManager.Instance?.addCueSheetList(song.cueSheetName, false, song.cueSheetPath);
        m_music?.playBgm(data.cueName);
        TouchEvents.Of(m_tap).Click = _ => Tap();
        Move();
    }

    // The clock is the game's own: names also rise where nothing is heard.
    protected override void Tick(float step)
    {
        if (!m_begun || m_paused) return;
        m_time += step;
        Move();
        m_end.Active = IsOver;
    }

    void Move()
    {
        float y = m_time < m_data.introTime
            ? Below + (TitlePlace - Below) * Math.Clamp(m_time / Math.Max(m_data.titleScrollTime, 0.1f), 0, 1)
            : TitlePlace + (Length - TitlePlace) * Math.Clamp((m_time - m_data.introTime) / Math.Max(RollEnd - m_data.introTime, 0.1f), 0, 1);
        m_roll.Place = m_roll.Place with { Y = y };
    }

    /// <summary>Whoever has been away is asked.</summary>
    protected override void Paused(bool away)
    {
        if (away && m_begun && !m_paused && !IsOver) Tap();
    }

    void Tap()
    {
        if (m_paused) return;
        AppBasicCueSheet.ClickPlay();
        m_paused = true;
        if (IsOver)
        {
            Leave();
            return;
        }
        m_music?.pause();
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_CancelOK(UIDialog.Icon.Caution, SysString.GetCommon(FixedStringAppStringCmn.ID.Skip_Confirm),
            SysString.GetDialog(FixedStringAppStringDialog.ID.Di_Dialog_Staffroll_Text01), _ => dialog.Out(_ =>
            {
                m_paused = false;
                m_music?.resume();
            }), _ => dialog.Out(_ => Leave()), App.UI.Front, AppSceneStaffRoll.TagName).InOnce();
    }

    void Leave()
    {
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetMusic(m_data.music).cueSheetName);
        m_leave?.Invoke();
    }
}
