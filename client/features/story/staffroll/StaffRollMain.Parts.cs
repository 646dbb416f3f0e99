namespace Quorel.Features.Story.Staffroll;

// What the roll is made of.
public abstract partial class StaffRollMain
{
    /// <summary>The lines, made from a pattern of each kind.</summary>
    [Authored]
    public sealed class ScrollText
    {
        public readonly List<Label> list = [];
        public SceneObject head = null!, role = null!, name = null!;
    }

    /// <summary>The credits between two marks: the lower edge of the title's page, and the last line.</summary>
    [Authored]
    public class ScrollData
    {
        public SceneObject subTarget = null!, endTarget = null!;
        public ScrollText label = null!;

        /// <summary>How far they rise after the title's page.</summary>
        public float GetWidgetLength() => -subTarget.Place.Y - endTarget.Place.Y;

        public void Fill(List<StaffRollLabelData> rows)
        {
            foreach (var row in rows)
            {
                var pattern = row.place switch { "head" => label.head, "role" => label.role, _ => label.name };
                var line = Template.Of(pattern).Copy(pattern.Parent!, Keep.Nothing);
                line.Active = true;
                line.Place = new(pattern.Place.X, -row.row, 0);
                label.list.Add(line.Get<Label>()!);
                label.list[^1].Text = row.body;
            }
            foreach (var pattern in (SceneObject[])[label.head, label.role, label.name]) pattern.Active = false;
            if (rows.Count > 0) endTarget.Place = new(0, -rows[^1].row, 0);
        }

        /// <summary>The names begin below the title's page.</summary>
        public void SetPage(float height) => subTarget.Place = new(0, -height / 2, 0);
    }

    /// <summary>What happens when the last name stands.</summary>
    [Authored]
    public sealed class LastData
    {
        public Animator animator = null!;

        public void Finish(Action act) => animator.Restart("In", act);
    }

    /// <summary>All credits in one; upwards is positive.</summary>
    [Authored]
    public sealed class ScrollControl
    {
        public SceneObject ctrlAll = null!;
        float m_defaultY;

        public void SetDefaultY() => m_defaultY = ctrlAll.Place.Y;
        public void SetPostionY(float y) => ctrlAll.Place = ctrlAll.Place with { Y = m_defaultY + y };
    }

    sealed class MoveManager
    {
        float m_secondSpeed;

        /// <summary>What the window shows of the credits.</summary>
        public float DispHeigt { get; set; }

        /// <param name="seconds">For the whole way. Without any it is gone at once.</param>
        public void SetSpeed(float way, float seconds) => m_secondSpeed = way / Math.Max(seconds, 0.1f);
        public float getDistance(float time) => m_secondSpeed * time;
    }

    /// <summary>The song, which the names keep to.</summary>
    sealed class BgmManager(StaffRollBGMData data)
    {
        /// <summary>
        /// While the song is late the names go on at half their speed, so that it catches up with them.
        /// </summary>
        const float Late = 0.5f, MSec = 1000;

        readonly string m_cueSheetName = Path.GetFileName(data.path);
        AppCueSheet? m_cueSheet;
        float m_prevTime;

        public bool pauseFlg { get; private set; }

        public void Play()
        {
            m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(m_cueSheetName, false, data.path);
            m_cueSheet?.playBgm(data.cueName);
        }

        /// <param name="step">Of the game, which counts where nothing is heard.</param>
        public float Passed(float step)
        {
            if (m_cueSheet?.getCueState(data.cueName) != AppCueSheet.CueState.Playing) return step;
            float time = m_cueSheet.getTime(data.cueName) / MSec, passed = time - m_prevTime;
            if (passed <= 0) passed = step * Late;
            m_prevTime += passed;
            return passed;
        }

        public void Pause()
        {
            pauseFlg = true;
            m_cueSheet?.pause();
        }

        public void Resume()
        {
            pauseFlg = false;
            m_cueSheet?.resume();
        }

        public void Stop()
        {
            pauseFlg = true;
            AppCueSheetManager.Instance?.removeCueSheet(m_cueSheetName);
        }
    }
}
