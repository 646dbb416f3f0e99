namespace Quorel.Download;

/// <summary>The base of the download displays: two bars, a count of files and a speed gauge of five petals.</summary>
public abstract class DownloadProgress : Component
{
    /// <summary>A bar with its share in percent.</summary>
    [Authored]
    public class Progress
    {
        public Sprite m_spriteBar = null!;
        public Label m_labelParcent = null!;

        /// <param name="progress">From 0 to 1. More counts as 1, as files may be longer than announced.</param>
        public void SetParcent(float progress)
        {
            progress = Math.Min(progress, 1);
            m_labelParcent.Text = (progress * 100).ToString("f2", CultureInfo.CurrentCulture);
            m_spriteBar.Filled = progress;
        }
    }

    /// <summary>A bar with the count of files.</summary>
    [Authored]
    public sealed class ProgressAll : Progress
    {
        public Label m_labelTitle = null!;

        /// <summary>The text behind the count.</summary>
        public string m_maxSizeStr = "";

        public void SetCount(int now, int total) => m_labelTitle.Text = $"{now:N0}/{total:N0}{m_maxSizeStr}";
    }

    [Authored] Progress m_progressNow = null!;
    [Authored] ProgressAll m_progressAll = null!;

    /// <summary>The petals of the gauge, the first for the lowest speed.</summary>
    [Authored] Sprite[] m_speed = [];

    /// <summary>The sign that the server is still making the file, shown in place of the gauge.</summary>
    [Authored] SceneObject m_making = null!;

    protected Procedure Proc { get; } = new();
    SmartPointerObject m_pointer = null!;

    public bool IsOn => m_pointer.IsOn;

    /// <summary>The part of all downloads that has arrived, from 0 to 1.</summary>
    protected float TotalProgress => m_progressAll.m_spriteBar.Filled;

    /// <summary>Shows the display with these numbers.</summary>
    /// <param name="speed">The number of petals that are lit, 0 to 5.</param>
    public void SetProgress(in AppAssetOrder.Info info, int speed)
    {
        setOn();
        ShowProgress(info, speed);
    }

    /// <summary>Changes the numbers without showing the display.</summary>
    public void SetProgress(float now, float total, int finishCount, int totalCount)
    {
        m_progressNow.SetParcent(now);
        m_progressAll.SetParcent(total);
        m_progressAll.SetCount(finishCount, totalCount);
    }

    /// <summary>Whether nothing arrives because the server is still making the file.</summary>
    public bool IsProcessing
    {
        set
        {
            m_making.Active = value;
            m_speed[0].Object.Parent!.Active = !value;
        }
    }

    public void Off()
    {
        if (!IsOn) return;
        m_pointer.Off(1);
        off();
    }

    protected void setOn()
    {
        if (IsOn) return;
        m_pointer.On();
        on();
        AppDownloadProgress.Instance?.ResetSpeed();
    }

    protected virtual void on() { }
    protected virtual void off() { }

    protected override void Made()
    {
        m_pointer = Object.Add<SmartPointerObject>();
        m_pointer.Off(1);
        ShowProgress(default, 3);
    }

    protected override void Tick(float step) => Proc.Update();

    void ShowProgress(in AppAssetOrder.Info info, int speed)
    {
        SetProgress(info.nowProgress, info.totalProgress, info.finishCount, info.totalCount);
        for (int i = 0; i < m_speed.Length; i++) m_speed[i].Name = i < speed ? "Sakura_1" : "Sakura_0";
    }
}
