using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Duel;

/// <summary>Cues of the staging, and what the lead, the rival and the guest say.</summary>
sealed class EtudeReelCueSound : ReelCueSoundBase;
sealed class EtudeReelCueVoice : ReelCueSoundBase;

/// <summary>Music of an event's duels.</summary>
/// <param name="mStreaming">The sheet has a second file.</param>
public sealed record EtudeBgmData(string mKey, string mType, string mCueSheet, string mCueName, bool mStreaming = false)
{
    /// <summary>Below the folder of sounds, without an ending.</summary>
    public string Path => $"{mType}/{mCueSheet}";
    public IEnumerable<string> Files =>
        mStreaming ? [$"Sound/{Path}.bank", $"Sound/{Path}.stream"] : [$"Sound/{Path}.bank"];
}

/// <summary>A place where an event's duels are fought.</summary>
/// <param name="mPath">The name that its sheets share.</param>
public sealed record EtudeBgData(string mKey, string mPath);

/// <summary>What an event's duels look and sound like; a data asset.</summary>
public sealed class EtudeDataSet
{
    public List<EtudeBgData> etudeBgData = [];
    public List<EtudeBgmData> etudeBgmData = [];

    public string? Place => etudeBgData.FindLast(static row => row.mKey == "Bg")?.mPath;

    /// <summary>While the player casts it, and on the bridge. The last row of a kind is the one that counts.</summary>
    public EtudeBgmData? Casting => etudeBgmData.FindLast(static row => row.mKey == "unitBgm");
    public EtudeBgmData? Duel => etudeBgmData.FindLast(static row => row.mKey == "inGameBgm");

    public static string PathOf(int program_id) => $"DataAsset/EtudeBattle/{program_id:000}.asset";
}

public sealed class EtudeWinMessageData
{
    public int chara_id;
    public string winMessage = "";
}

/// <summary>What everybody says after a victory; a data asset.</summary>
public sealed class EtudeWinMessageDataSet : CutsceneList<EtudeWinMessageData>
{
    public const string Path = "DataAsset/EtudeBattle/WinMessage.asset";

    public string MessageOf(int chara_id) => Filled.LastOrDefault(row => row.chara_id == chara_id)?.winMessage ?? "";
}

/// <summary>
/// What is said during duels. Besides what fits everybody, many have words of their own, some for one thing only.
/// </summary>
static class DuelWords
{
    public const string Path = "DataAsset/EtudeBattle/InGameMessage.asset";

    /// <summary>Rows 1 to 6: on the thing, on the others, and beaten; ours have the odd ones first.</summary>
    const int Ours = 1, Theirs = 2, OnRivals = 3, OnUs = 4, RivalBeaten = 5, Beaten = 6;

    /// <summary>Tonight's words in front of the others: of several rows with one number the first is taken.</summary>
    public static ReelMessageDataAsset Of(ReelMessageDataAsset? all, int lead, int rival, int thing)
    {
        var words = new Dictionary<int, string>();
        foreach (var row in all?.Filled ?? []) words.TryAdd(row.messageId, row.message);
        (int Number, int Who)[] tonight =
            [(Ours, lead), (Theirs, rival), (OnRivals, lead), (OnUs, rival), (RivalBeaten, rival), (Beaten, lead)];
        return new()
        {
            dataList = [.. tonight.Select(one => new ReelMessageDataScriptableData
            {
                messageId = one.Number,
                message = words.GetValueOrDefault(KeyOf(one.Number, one.Who, thing))
                    ?? words.GetValueOrDefault(KeyOf(one.Number, one.Who, 0))
                        ?? words.GetValueOrDefault(one.Number, ""),
            })],
        };

        // 10121: number 1, person 12, thing 1.
        static int KeyOf(int number, int who, int thing) => number * 10000 + who * 10 + thing;
    }
}
