using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Digest;

/// <summary>
/// Plays a show with the sequences and characters that are set here, for developers. The show begins when the component
/// is added.
/// </summary>
public sealed class DigestMainReelManager : BaseReelManager<DigestMainReelManager>
{
    /// <summary>
    /// A part of the show, with sequences of the small figures beside it. The part ends with its main sequence.
    /// </summary>
    public sealed record Seq(ReelSequence mainSeq, ReelSequence? sub1Seq = null, ReelSequence? sub2Seq = null);

    /// <summary>The characters that play when fewer than six are set.</summary>
    static readonly int[] s_defaultCharacters = [1, 2, 3, 4, 5, 11];

    public int[] charactorIds = [];

    /// <summary>The parts of the show, by their number and their variant.</summary>
    public Seq? stage00_00, stage00_01, stage01_01, stage02_01, stage03_01, stage04_01, stage05_01, stage06_01;
    public DigestDataSet? _testAssetFile;
    public ReelVoiceAsset? _testVoiceAssetFile;
    public ReelSoundAsset? _testSeAssetFile;

    DigestDataSet? ShowData => _testAssetFile;
    ReelVoiceAsset? VoiceCues => _testVoiceAssetFile;
    ReelSoundAsset? SoundCues => _testSeAssetFile;

    /// <summary>
    /// The characters' large pictures, in the order of their turns, and the small figures of the first five.
    /// </summary>
    public DigestChr[] m_digestChr = [];
    public CharactorSdScript[] m_sdChr = [];

    /// <summary>The part that plays now; null before and after the show.</summary>
    public Seq? Playing { get; private set; }

    protected override void Begin()
    {
        if (charactorIds.Length < s_defaultCharacters.Length) charactorIds = s_defaultCharacters;
        AddVoiceData(charactorIds, VoiceCues, new DigestReelCueVoice());
        AddSoundData(SoundCues, new DigestReelCueSound());
        for (int i = 0; i < m_digestChr.Length; i++) m_digestChr[i].SetTexture(CardOf(i));
        for (int i = 0; i < m_sdChr.Length; i++)
            m_sdChr[i].SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(CardOf(i)),
                AppSceneDigestMain.TagName));
        ShowData?.LoadSoundSheets();
        Run(Show());
    }

    int CardOf(int actorIndex) =>
        SysMaster.Instance.m_card!.First(card => card.chara_id == charactorIds[actorIndex]).card_id;

    IEnumerator Show()
    {
        var partWhenLightsGoOn = stage01_01;
        Seq?[] allParts = [stage00_00, stage00_01, stage01_01, stage02_01, stage03_01, stage04_01,
            stage05_01, stage06_01];
        foreach (var part in allParts.OfType<Seq>())
        {
            Playing = part;
            // The music begins when the stage lights go on.
            if (part == partWhenLightsGoOn && ShowData != null) Run(ShowData.PlaySounds(static () => false));
            foreach (var sequence in (ReelSequence?[])[part.mainSeq, part.sub1Seq, part.sub2Seq]) sequence?.Play();
            while (!part.mainSeq.IsFinished) yield return null;
        }
        Playing = null;
    }
}
