namespace Quorel.Features.Digest;

/// <summary>"Not quite" comes down on two ropes of different length. A long look, a nod, a bow.</summary>
public sealed class DigestResultFailureMain : DigestResultBanner
{
    protected override (string Sound, string Move, string Face, string Voice) Ways =>
        ("se_Digest02", "bow", "Wry", "digest03");
}
