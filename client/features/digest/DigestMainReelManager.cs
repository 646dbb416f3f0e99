using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Digest;

/// <summary>
/// Plays a show of sequences that are set on it, with any people, for developers. It begins when the component is
/// added.
/// </summary>
public sealed class DigestMainReelManager : BaseReelManager<DigestMainReelManager>
{
    /// <summary>A part of the show, and what the small ones do beside it. It is over with its own sequence.</summary>
    public sealed record Seq(ReelSequence mainSeq, ReelSequence? sub1Seq = null, ReelSequence? sub2Seq = null);

    /// <summary>Who plays when fewer than six are named.</summary>
    static readonly int[] s_usual = [1, 2, 3, 4, 5, 11];

    public int[] charactorIds = [];
    public Seq? stage00_00, stage00_01, stage01_01, stage02_01, stage03_01, stage04_01, stage05_01, stage06_01;
    public DigestDataSet? _testAssetFile;
    public ReelVoiceAsset? _testVoiceAssetFile;
    public ReelSoundAsset? _testSeAssetFile;

    /// <summary>Their large pictures, in the order of their turns, and the small figures of the first five.</summary>
    public DigestChr[] m_digestChr = [];
    public CharactorSdScript[] m_sdChr = [];

    /// <summary>What is on; null before and after.</summary>
    public Seq? Playing { get; private set; }

    protected override void Begin()
    {
        if (charactorIds.Length < s_usual.Length) charactorIds = s_usual;
        AddVoiceData(charactorIds, _testVoiceAssetFile, new DigestReelCueVoice());
        AddSoundData(_testSeAssetFile, new DigestReelCueSound());
        for (int i = 0; i < m_digestChr.Length; i++) m_digestChr[i].SetTexture(CardOf(i));
        for (int i = 0; i < m_sdChr.Length; i++)
            m_sdChr[i].SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(CardOf(i)),
                AppSceneDigestMain.TagName));
        _testAssetFile?.AddSheets();
        Run(Show());
    }

    int CardOf(int turn) => SysMaster.Instance.m_card!.First(card => card.chara_id == charactorIds[turn]).card_id;

    IEnumerator Show()
    {
        foreach (var stage in (Seq?[])[stage00_00, stage00_01, stage01_01, stage02_01, stage03_01, stage04_01,
            stage05_01, stage06_01])
        {
            if (stage == null) continue;
            Playing = stage;
            // The music begins with the lamps.
            if (stage == stage01_01 && _testAssetFile != null) Run(_testAssetFile.PlaySounds(static () => false));
            foreach (var one in (ReelSequence?[])[stage.mainSeq, stage.sub1Seq, stage.sub2Seq]) one?.Play();
            while (!stage.mainSeq.IsFinished) yield return null;
        }
        Playing = null;
    }
}
