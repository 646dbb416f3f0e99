namespace Quorel.Ui.Dialog;

/// <summary>
/// Enlarges a dialog with the window's height, at most until its letters are as large on an upright phone as on a lying
/// one. Dialogs with <see cref="UprightContent"/> become high and narrow in upright windows.
/// </summary>
public sealed class DialogFit : WindowFit
{
    const float Largest = UiRoot.DesignWidth / UiRoot.DesignHeight, Margins = 36;

    /// <summary>
    /// The seconds in which the last dialog's paper takes this dialog's size, and between which the words appear on it.
    /// </summary>
    const float Grows = 0.16f, WordsFrom = 0.04f, WordsTo = 0.14f;

    [Authored] Sprite m_frontCollider = null!;

    /// <summary>The parts that keep to the dialog's upper and lower edge.</summary>
    [Authored] SceneObject m_upper = null!, m_lower = null!;
    Vector2 m_usual, m_upright, m_before, m_place;
    float m_spare, m_since = Grows;

    /// <summary>The dialog's size in upright windows, before it is enlarged.</summary>
    public Vector2 UprightSize
    {
        set
        {
            m_upright = value;
            Follow();
        }
    }

    /// <summary>
    /// How much of the upright height isn't needed. The dialog becomes lower by it, and its content keeps its size.
    /// </summary>
    public float Spare
    {
        set
        {
            m_spare = value;
            Follow();
        }
    }

    /// <summary>The visible size of the dialog's paper, in units of the interface.</summary>
    public Vector2 Paper => new Vector2(m_frontCollider.Width, m_frontCollider.Height) * Object.Scale.X;

    /// <summary>Lets the dialog grow from the size of the last dialog's paper.</summary>
    public void GrowFrom(Vector2 paper)
    {
        (m_before, m_since) = (paper, 0);
        Change();
    }

    /// <summary>Lets the dialog grow from a paper that lies on a page.</summary>
    public void GrowFrom(Widget paper)
    {
        var (here, there) = (Object.Parent!, paper.Object);
        m_place = here.FromScene(there.ScenePlace).AsVector2();
        GrowFrom(new Vector2(paper.Width, paper.Height) * there.SceneScale.AsVector2() / here.SceneScale.AsVector2());
    }

    protected override void Tick(float step)
    {
        if (m_since >= Grows) return;
        m_since = MathF.Min(m_since + Time.EvenStep, Grows);
        Change();
    }

    void Change()
    {
        Follow();
        var window = Object.Get<UIDialogWindow>()!;
        float words = Math.Clamp((m_since - WordsFrom) / (WordsTo - WordsFrom), 0, 1);
        // The words fade in, since they may reach beyond the paper at first.
        window.linkUI.GetOrAdd<Opacity>().Value = window.linkButton.GetOrAdd<Opacity>().Value = words * words;
    }

    protected override void Fit(float width, float height)
    {
        if (m_usual == default) m_usual = new(m_frontCollider.Width, m_frontCollider.Height);
        var paper = height > Upright && m_upright != default ? m_upright : m_usual;
        float high = paper == m_usual ? paper.Y : paper.Y - m_spare;
        float fits = Math.Min(height / Math.Max(UiRoot.DesignHeight, paper.Y + 2 * Margins),
            (width - Margins) / paper.X);
        float size = Math.Clamp(fits, paper == m_usual ? 1 : 0, Largest);
        float part = m_since / Grows, way = part * part * (3 - 2 * part);
        var now = Vector2.Lerp(m_before / size, new(paper.X, high), way);
        (m_frontCollider.Width, m_frontCollider.Height) = (now.X, now.Y);
        m_upper.Place = new(0, (now.Y - m_usual.Y) / 2, 0);
        m_lower.Place = -m_upper.Place;
        Object.Scale = new(size, size, 1);
        if (m_place != default) Object.Place = new(m_place * (1 - way), Object.Place.Z);
    }
}

/// <summary>The content of a dialog that is high and narrow in upright windows.</summary>
public sealed class UprightContent : Component
{
    [Authored] public Vector2 m_window;

    /// <summary>
    /// The least height of the content's list. The dialog ends below the last row, but not above this height; 0 keeps
    /// the dialog as high as it is.
    /// </summary>
    [Authored] public float m_leastRows;

    DialogFit? m_fit;
    List<UIScrollViewCameraBase> m_lists = [];
    float m_spare;

    protected override void Begin()
    {
        m_fit = Object.Above<UIDialogWindow>()?.Object.Get<DialogFit>();
        if (m_fit != null) m_fit.UprightSize = m_window;
        if (m_leastRows > 0) m_lists = [.. Object.All<UIScrollViewCameraBase>()];
    }

    protected override void AfterTick(float step)
    {
        if (m_lists.Count == 0 || m_fit == null) return;
        float spare = WindowFit.IsUpright ? Spare() : 0;
        if (spare == m_spare) return;
        // The content hangs from the dialog's upper edge and moves with it.
        Object.Place += new Vector3(0, (m_spare - spare) / 2, 0);
        m_spare = spare;
        m_fit.Spare = spare;
    }

    float Spare()
    {
        float spare = float.MaxValue;
        foreach (var list in m_lists)
            if (list.Object.ActiveInScene)
                spare = list.LinesHeight is { } high ? Math.Min(spare, list.Window.Y - Math.Max(m_leastRows, high)) : 0;
        return spare == float.MaxValue ? m_spare : Math.Max(0, spare);
    }
}
