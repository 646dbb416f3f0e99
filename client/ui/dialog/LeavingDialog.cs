namespace Quorel.Ui.Dialog;

/// <summary>
/// Fades out a picture of a closed dialog, which itself is gone at once. The next dialog can begin with the paper that
/// still shows, and the closed one needn't know whether another follows.
/// </summary>
public sealed class LeavingDialog : SingletonComponent<LeavingDialog>
{
    public const string Path = "Prefab/UI/Dialog/Leaving";

    /// <summary>The seconds in which the picture fades, and the fewer seconds when another dialog follows.</summary>
    const float Seconds = 0.12f, WordsGo = 0.06f;

    /// <summary>
    /// The seconds in which the next dialog may take over the paper, and for which the picture waits for the server's
    /// answer.
    /// </summary>
    const float Stays = 0.1f;

    [Authored] SceneObject m_sheet = null!;
    [Authored] Opacity m_fade = null!;
    [Authored] Picture m_picture = null!;

    Texture? m_taken;
    SceneObject? m_layer;
    Vector2 m_window, m_paper;
    string? m_title;
    string m_icon = "";
    float m_since, m_left;
    int m_below, m_painted;
    bool m_isFollowed;

    /// <summary>Whether a closed dialog's picture still shows.</summary>
    public static bool IsOn => Instance is { m_taken: not null } or { m_picture.Texture: not null };

    protected override void onAwake() => Drop();
    protected override void onDestroy() => Drop();

    /// <summary>Takes a picture of a dialog as it is now, which shows from the next frame on.</summary>
    public static void Keep(UIDialog dialog) => Instance?.keep(dialog);

    /// <summary>Lets a dialog that opens begin with the paper and the title of the last one.</summary>
    /// <returns>False when the last dialog's paper is gone.</returns>
    public static bool GivePaper(UIDialog next) => Instance?.givePaper(next) == true;

    void keep(UIDialog dialog)
    {
        if (!dialog.Object.ActiveInScene) return;
        m_paper = dialog.window.Fit.Paper;
        var title = dialog.title is { Object.Active: true } seen ? seen : null;
        (m_title, m_icon) = (title?.Text, title?.Icon ?? "");
        // A picture that is still fading appears on the new one, too.
        m_below = Math.Max(IsOn ? m_below : 0, AppUIManager.GetCamera(dialog.Object).Depth + 2);
        m_isFollowed = false;
        m_layer = AppUIManager.GetPanel(dialog.Object).Object;
        if (m_taken != null && m_painted == Time.Frame) return;
        var canvas = Canvas.Current;
        m_taken?.Dispose();
        (m_window, m_painted) = (canvas.Size, Time.Frame);
        m_taken = new((int)m_window.X, (int)m_window.Y, null, nameof(LeavingDialog));
        canvas.Keep(m_taken, int.MinValue, m_below);
    }

    bool givePaper(UIDialog next)
    {
        if (!IsOn) return false;
        // The shade has moved to the next dialog's layer, too, and would darken this picture.
        LieOn(AppUIManager.GetPanel(next.Object).Object);
        if (m_isFollowed || m_since > Stays) return false;
        m_isFollowed = true;
        next.window.Fit.GrowFrom(m_paper);
        next.title?.TurnFrom(m_title, m_icon);
        return true;
    }

    void LieOn(SceneObject layer)
    {
        m_layer = layer;
        Object.PutUnder(layer, Engine.Scenes.Keep.OwnPlace);
        Object.SetLayerOfAll(layer.Layer);
    }

    void Show()
    {
        float height = UiRoot.HeightIn(m_window);
        m_picture.Texture?.Dispose();
        (m_picture.Width, m_picture.Height, m_picture.Texture, m_taken) = (height * m_window.X / m_window.Y, height,
            m_taken, null);
        (m_since, m_left) = (0, 0);
        LieOn(m_layer!);
        m_fade.Value = 1;
        m_sheet.Active = true;
        // The picture blocks second taps, but not the back key.
        AppAndroidBackManager.Release(m_sheet);
    }

    void Drop()
    {
        m_taken?.Dispose();
        m_picture.Texture?.Dispose();
        m_taken = m_picture.Texture = null;
        m_sheet.Active = false;
    }

    protected override void Tick(float step)
    {
        if (!IsOn) return;
        // The picture has the size of the window as it was.
        if (m_window != Canvas.Current.Size) Drop();
        else if (m_taken != null)
        {
            if (m_painted != Time.Frame) Show();
        }
        else
        {
            m_since += Time.EvenStep;
            if (!m_isFollowed && m_since < Stays && AppConnecting.IsOn) return;
            m_left += Time.EvenStep;
            float part = m_left / (m_isFollowed ? WordsGo : Seconds);
            if (part < 1) m_fade.Value = 1 - part * part;
            else Drop();
        }
    }
}
