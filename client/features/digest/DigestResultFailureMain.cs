namespace Quorel.Features.Digest;

/// <summary>
/// The banner for a show that wasn't cleared. It hangs askew; when the lead pulls it, it hangs askew to the other side.
/// Then the cast bows.
/// </summary>
public sealed class DigestResultFailureMain : DigestResultBanner
{
    /// <summary>What the lead says after a show that wasn't cleared.</summary>
    const string LostVoice = "digest03";

    protected override (string Sound, string Move, string Face, string Voice) Reaction =>
        (AppSceneDigestMain.LoseCue, "bow-little", "Wry", LostVoice);

    protected override IEnumerator PlayCastReaction(DigestMain view)
    {
        yield return Wait.Seconds(0.25f);
        view.Lead(move: "arms", face: "Smile"); // the lead actor makes this move
        yield return Wait.Seconds(0.4f);
        view.Lead(move: "stand", face: "Wry");
        yield return Wait.Seconds(0.8f);
        view.Lead(move: "nod", face: "Wry");
        yield return Wait.Seconds(0.7f);
        yield return base.PlayCastReaction(view);
    }
}
