namespace Quorel.Platform;

/// <summary>The publisher's own window, in which the player pays or cancels.</summary>
public sealed class PaymentWindow : Component
{
    public const string Path = "Prefab/UI/Payment/Payment.prefab";
    static readonly Tag Tag = new("Payment");

    [Authored] Label m_subject = null!;
    [Authored] Label m_price = null!;
    [Authored] CommonButton m_pay = null!;
    [Authored] CommonButton m_cancel = null!;
    [Authored, Plays("In", "Out")] Animator m_anime = null!;
    bool m_isDecided;

    protected override void Bind() => m_anime = Object.Get<Animator>()!;

    /// <param name="onDecided">Called with whether the player pays.</param>
    public static void Open(string subject, string price, Action<bool> onDecided) =>
        AppResourceManager.Download(Path, Tag, _ =>
        {
            var window = AppUIManager.CreateInstance<PaymentWindow>(Path, App.UI.System, Tag);
            (window.m_subject.Text, window.m_price.Text) = (subject, price);
            window.m_pay.SetDelegate(_ => window.Close(onDecided, pays: true));
            window.m_cancel.SetDelegate(_ => window.Close(onDecided, pays: false));
            AnimatorHelper.Get(window.m_anime).Play("In");
            AppAndroidBackManager.HandleKeysWhileActive(window.Object,
                onBack: () => window.Close(onDecided, pays: false), isAboveBlocks: true);
        });

    void Close(Action<bool> onDecided, bool pays)
    {
        if (m_isDecided) return;
        m_isDecided = true;
        var anime = AnimatorHelper.Get(m_anime);
        anime.Stop();
        anime.Play("Out", _ =>
        {
            AppTagManager.ReleaseTags(Tag);
            onDecided(pays);
        });
    }
}
