namespace Quorel.Features.Digest;

/// <summary>
/// "Not quite" comes down on two ropes of different length. The lead pulls it straight, and now the other end is up. A
/// long look, a nod, a bow.
/// </summary>
public sealed class DigestResultFailureMain : DigestResultBanner
{
    protected override (string Sound, string Move, string Face, string Voice) Ways =>
        ("se_Digest02", "bow-little", "Wry", "digest03");

    protected override IEnumerator React(DigestMain view)
    {
        yield return Wait.Seconds(0.25f);
        view.Lead("arms", "Smile");
        yield return Wait.Seconds(0.4f);
        view.Lead("stand", "Wry");
        yield return Wait.Seconds(0.8f);
        view.Lead("nod", "Wry");
        yield return Wait.Seconds(0.7f);
        yield return base.React(view);
    }
}
