namespace Quorel.Ui.Dialog;

/// <summary>
/// Fades out a picture of a closed dialog, which itself is gone at once. The next dialog can begin with the paper that
/// still shows, and the closed one needn't know whether another follows.
/// </summary>
public sealed class LeavingDialog : SingletonComponent<LeavingDialog>
{
    public const string Path = "Prefab/UI/Dialog/Leaving";

    /// <summary>The seconds in which the picture fades, and the fewer seconds when another dialog follows.</summary>
    const float FadeDuration = 0.12f, FadeDurationWithNextDialog = 0.06f;

    /// <summary>
    /// Seconds for which the picture of a closed dialog stays fully visible, in case another dialog follows.
    /// </summary>
    const float FullyVisibleDuration = 0.1f;

    [Authored] SceneObject m_cover = null!;
    [Authored] Opacity m_fade = null!;
    [Authored] Picture m_picture = null!;

    Texture? m_capturedTexture;
    SceneObject? m_dialogLayer;
    Vector2 m_windowSize, m_paperSize;
    string? m_dialogTitle;
    string m_titleIconName = "";
    float m_shownTime, m_fadeTime;
    int m_cameraDepthLimit, m_captureFrameNumber;
    bool m_hasNextDialog;

    /// <summary>Whether a closed dialog's picture still shows.</summary>
    public static bool IsOn => Instance is { m_capturedTexture: not null } or { m_picture.Texture: not null };

    protected override void onAwake() => Remove();
    protected override void onDestroy() => Remove();

    /// <summary>Takes a picture of a dialog as it is now, which shows from the next frame on.</summary>
    public static void Capture(UIDialog dialog) => Instance?.capture(dialog);

    /// <summary>Lets a dialog that opens begin with the paper and the title of the last one.</summary>
    /// <returns>False when the last dialog's paper is gone.</returns>
    public static bool TryTurnInto(UIDialog nextDialog) => Instance?.tryTurnInto(nextDialog) == true;

    void capture(UIDialog dialog)
    {
        if (!dialog.Object.ActiveInScene) return;
        m_paperSize = dialog.window.DialogFit.PaperSize;
        var title = dialog.title is { Object.Active: true } visibleTitle ? visibleTitle : null;
        (m_dialogTitle, m_titleIconName) = (title?.Text, title?.Icon ?? "");
        // The picture takes in what the dialog's camera sees and the next one, which shows lists. If the picture of an
        // earlier dialog still fades, it is taken in, too, so no fewer cameras are used than for that.
        int listCameraDepth = AppUIManager.GetCamera(dialog.Object).Depth + 1;
        m_cameraDepthLimit = Math.Max(IsOn ? m_cameraDepthLimit : 0, listCameraDepth + 1);
        m_hasNextDialog = false;
        m_dialogLayer = AppUIManager.GetPanel(dialog.Object).Object;
        if (m_capturedTexture != null && m_captureFrameNumber == Time.Frame) return;
        var canvas = Canvas.Current;
        m_capturedTexture?.Dispose();
        m_windowSize = canvas.Size;
        m_captureFrameNumber = Time.Frame;
        m_capturedTexture = new((int)m_windowSize.X, (int)m_windowSize.Y, pixels: null, nameof(LeavingDialog));
        canvas.CaptureNextFrame(m_capturedTexture, int.MinValue, m_cameraDepthLimit);
    }

    bool tryTurnInto(UIDialog nextDialog)
    {
        if (!IsOn) return false;
        // The shade has moved to the next dialog's layer. The picture follows, or the shade would darken it.
        MoveToLayer(AppUIManager.GetPanel(nextDialog.Object).Object);
        if (m_hasNextDialog || m_shownTime > FullyVisibleDuration) return false;
        m_hasNextDialog = true;
        nextDialog.window.DialogFit.GrowFrom(m_paperSize);
        nextDialog.title?.TurnOverFrom(m_dialogTitle, m_titleIconName);
        return true;
    }

    void MoveToLayer(SceneObject layer)
    {
        m_dialogLayer = layer;
        Object.PutUnder(layer, NewPlace.SameOffset);
        Object.SetLayerOfAll(layer.Layer);
    }

    void Show()
    {
        float height = UiRoot.HeightIn(m_windowSize);
        m_picture.Texture?.Dispose();
        (m_picture.Width, m_picture.Height) = (height * m_windowSize.X / m_windowSize.Y, height);
        m_picture.Texture = m_capturedTexture;
        m_capturedTexture = null;
        m_shownTime = m_fadeTime = 0;
        MoveToLayer(m_dialogLayer!);
        m_fade.Value = 1;
        m_cover.Active = true;
        // The picture blocks second taps, but mustn't block the back key, so the back key's manager forgets the
        // picture.
        AppAndroidBackManager.Release(m_cover);
    }

    void Remove()
    {
        m_capturedTexture?.Dispose();
        m_picture.Texture?.Dispose();
        m_capturedTexture = m_picture.Texture = null;
        m_cover.Active = false;
    }

    protected override void Tick(float step)
    {
        if (!IsOn) return;
        // The picture doesn't fit a window that has changed its size.
        if (m_windowSize != Canvas.Current.Size) Remove();
        else if (m_capturedTexture != null)
        {
            if (m_captureFrameNumber != Time.Frame) Show();
        }
        else
        {
            m_shownTime += Time.StepWithoutHitches;
            // While the server is asked, another dialog may still follow.
            bool waitsForNextDialog =
                !m_hasNextDialog && m_shownTime < FullyVisibleDuration && AppConnecting.IsOn;
            if (waitsForNextDialog) return;
            m_fadeTime += Time.StepWithoutHitches;
            float progress = m_fadeTime / (m_hasNextDialog ? FadeDurationWithNextDialog : FadeDuration);
            if (progress < 1) m_fade.Value = 1 - progress * progress;
            else Remove();
        }
    }
}
