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

        /// <summary>A text that is written behind the count of files.</summary>
        public string m_maxSizeStr = "";

        public void SetCount(int finishedCount, int totalCount) =>
            m_labelTitle.Text = $"{finishedCount:N0}/{totalCount:N0}{m_maxSizeStr}";
    }

    /// <summary>The speed that the gauge shows before anything is measured.</summary>
    const int FirstSpeed = 3;

    const string LitPetal = "Sakura_1", UnlitPetal = "Sakura_0";
    [Authored] Progress m_progressNow = null!;
    [Authored] ProgressAll m_progressAll = null!;

    /// <summary>The petals of the gauge, the first for the lowest speed.</summary>
    [Authored] Sprite[] m_speed = [];

    /// <summary>The sign that the server is still making the file, shown in place of the gauge.</summary>
    [Authored] SceneObject m_making = null!;

    protected Procedure Proc { get; } = new();
    SmartPointerObject m_pointer = null!;

    /// <summary>
    /// The files that have arrived since the display came up, without those that <see cref="AppAssetOrder.Info"/> still
    /// counts.
    /// </summary>
    int m_earlierFileCount;

    /// <summary>The part of the files known so far that had arrived when the bar was last changed.</summary>
    float m_lastArrivedShare;

    public bool IsOn => m_pointer.IsOn;

    /// <summary>How full the bar of all downloads is, from 0 to 1.</summary>
    protected float TotalProgress { get; private set; }

    /// <summary>Shows the display with these numbers.</summary>
    /// <param name="litPetalCount">The number of petals that are lit, 0 to 5.</param>
    public void SetProgress(in AppAssetOrder.Info info, int litPetalCount)
    {
        setOn();
        ShowProgress(info, litPetalCount);
        // When all files have arrived, the next ones are counted from 0 again.
        if (info.finishCount == info.totalCount) m_earlierFileCount += info.totalCount;
    }

    /// <summary>Changes the numbers without showing the display.</summary>
    public void SetProgress(float currentProgress, float totalProgress, int finishCount, int totalCount)
    {
        m_progressNow.SetParcent(currentProgress);
        FillBarOfAllFiles(Math.Min(totalProgress, 1));
        m_progressAll.SetCount(m_earlierFileCount + finishCount, m_earlierFileCount + totalCount);
    }

    /// <summary>
    /// Fills the bar of all downloads. When more files become known, the bar doesn't go back: its empty part stands for
    /// all that are still missing.
    /// </summary>
    void FillBarOfAllFiles(float arrivedShare)
    {
        float emptyShareOfBar = 1 - TotalProgress, missingShareOfFiles = 1 - m_lastArrivedShare;
        if (arrivedShare > m_lastArrivedShare)
            TotalProgress += emptyShareOfBar * (arrivedShare - m_lastArrivedShare) / missingShareOfFiles;
        m_lastArrivedShare = arrivedShare;
        m_progressAll.SetParcent(TotalProgress);
    }

    /// <summary>Whether nothing arrives because the server is still making the file.</summary>
    public bool IsServerMakingFile
    {
        set
        {
            m_making.Active = value; // "the server is making the file"
            m_speed[0].Object.Parent!.Active = !value;
        }
    }

    public void Off()
    {
        if (!IsOn) return;
        m_pointer.Off(count: 1);
        off(); // each kind of display adds its own
    }

    protected void setOn()
    {
        if (IsOn) return;
        m_pointer.On();
        m_earlierFileCount = 0;
        m_lastArrivedShare = TotalProgress = 0;
        on(); // each kind of display adds its own
        AppDownloadProgress.Instance?.ResetSpeed();
    }

    /// <summary>What one kind of display does besides when it appears, and when it goes.</summary>
    protected virtual void on() { }
    protected virtual void off() { }

    protected override void Made()
    {
        m_pointer = Object.Add<SmartPointerObject>(); // shows the display while somebody holds it
        m_pointer.Off(count: 1);
        ShowProgress(info: default, FirstSpeed);
    }

    protected override void Tick(float step) => Proc.Update();

    void ShowProgress(in AppAssetOrder.Info info, int litPetalCount)
    {
        SetProgress(info.nowProgress, info.totalProgress, info.finishCount, info.totalCount);
        for (int i = 0; i < m_speed.Length; i++) m_speed[i].Name = i < litPetalCount ? LitPetal : UnlitPetal;
    }
}
