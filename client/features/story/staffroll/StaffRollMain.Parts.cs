namespace Quorel.Features.Story.Staffroll;

// The parts of the credits.
public abstract partial class StaffRollMain
{
    /// <summary>The lines of the credits, and an empty one of each kind from which they are copied.</summary>
    [Authored]
    public sealed class ScrollText
    {
        public readonly List<Label> list = [];
        public SceneObject head = null!, role = null!, name = null!;
    }

    /// <summary>
    /// The lines of the credits, and two objects that mark where the names begin and end: at the lower edge of the
    /// title's page, and at the last line.
    /// </summary>
    [Authored]
    public class ScrollData
    {
        public SceneObject subTarget = null!, endTarget = null!;
        public ScrollText label = null!;

        SceneObject StartOfNames => subTarget;
        SceneObject EndOfNames => endTarget;

        /// <summary>How far the names rise until the last line stands in the middle of the window.</summary>
        public float RiseOfNames => -StartOfNames.Position.Y - EndOfNames.Position.Y;
        [ForPatches] public float GetWidgetLength() => RiseOfNames;

        public void Fill(List<StaffRollLabelData> rows)
        {
            foreach (var row in rows)
            {
                var emptyLine = row.place switch { "head" => label.head, "role" => label.role, _ => label.name };
                var line = Template.Of(emptyLine).Copy(emptyLine.Parent!, NewPlace.OfParent);
                line.Active = true;
                int depth = row.row; // no number of a row, but how far down the line stands
                line.Position = new(emptyLine.Position.X, -depth, 0);
                var lineLabel = line.Get<Label>()!;
                lineLabel.Text = row.body;
                label.list.Add(lineLabel);
            }
            foreach (var emptyLine in (SceneObject[])[label.head, label.role, label.name]) emptyLine.Active = false;
            if (rows is [.., var lastLine]) EndOfNames.Position = new(0, -lastLine.row, 0);
        }

        /// <summary>Sets the height of the title's page, below which the names begin.</summary>
        public void SetPage(float height) => StartOfNames.Position = new(0, -height / 2, 0);
    }

    /// <summary>The animation that plays when the last name has stopped.</summary>
    [Authored]
    public sealed class LastData
    {
        public Animator animator = null!;

        public void Finish(Action act) => animator.Restart("In", act);
    }

    /// <summary>Moves all credits together; upwards is positive.</summary>
    [Authored]
    public sealed class ScrollControl
    {
        public SceneObject ctrlAll = null!;
        float m_defaultY;

        public void SetDefaultY() => m_defaultY = ctrlAll.Position.Y;
        public void SetPostionY(float y) => ctrlAll.Position = ctrlAll.Position with { Y = m_defaultY + y };
    }

    sealed class MoveManager
    {
        /// <summary>How far the credits rise in a second.</summary>
        float m_secondSpeed;

        /// <summary>The height of the credits' window, in their own units.</summary>
        public float WindowHeight { get; set; }

        /// <param name="seconds">The time for the whole way; 0 to arrive at once.</param>
        public void SetSpeed(float distance, float seconds) => m_secondSpeed = distance / Math.Max(seconds, 0.1f);
        public float getDistance(float seconds) => m_secondSpeed * seconds;
    }

    /// <summary>The song, which sets the pace of the names.</summary>
    sealed class BgmManager(StaffRollBGMData music)
    {
        /// <summary>
        /// How fast the names go on while the song lags behind them, as a share of their usual speed. They don't stop,
        /// but the song can catch up.
        /// </summary>
        const float LateSpeed = 0.5f;

        /// <summary>Milliseconds in a second.</summary>
        const float MSec = 1000;

        readonly string m_cueSheetName = Path.GetFileName(music.path);
        AppCueSheet? m_cueSheet;

        /// <summary>The time in the song, in seconds, up to which the names have followed it.</summary>
        float m_prevTime;

        public bool pauseFlg { get; private set; }

        public void Play()
        {
            m_cueSheet = AppCueSheetManager.Instance?.addCueSheetList(m_cueSheetName,
                androidUseLowLatencyVoicePool: false, music.path);
            m_cueSheet?.playBgm(music.cueName);
        }

        /// <param name="step">The game's own step, which counts while no song is playing.</param>
        public float GetPassedTime(float step)
        {
            if (m_cueSheet?.getCueState(music.cueName) != AppCueSheet.CueState.Playing) return step;
            float songTime = m_cueSheet.getTime(music.cueName) / MSec;
            float passedTime = songTime - m_prevTime;
            bool isSongLate = passedTime <= 0;
            if (isSongLate) passedTime = step * LateSpeed;
            m_prevTime += passedTime;
            return passedTime;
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
