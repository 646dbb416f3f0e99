using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Duel;

/// <summary>The sound cues of a duel.</summary>
sealed class EtudeReelCueSound : ReelCueSoundBase;

/// <summary>The cues with what the lead, the rival and the guest say in a duel.</summary>
sealed class EtudeReelCueVoice : ReelCueSoundBase;

/// <summary>Music of an event's duels.</summary>
/// <param name="mStreaming">Whether the sheet has a second file, which is streamed.</param>
public sealed record EtudeBgmData(string mKey, string mType, string mCueSheet, string mCueName, bool mStreaming = false)
{
    /// <summary>The path of the sheet below the folder of sounds, without an extension.</summary>
    public string Path => $"{mType}/{mCueSheet}";
    public IEnumerable<string> Files =>
        mStreaming ? [$"Sound/{Path}.bank", $"Sound/{Path}.stream"] : [$"Sound/{Path}.bank"];
}

/// <summary>A place where an event's duels are fought.</summary>
/// <param name="mPath">The name that the sheets of the scenery share.</param>
public sealed record EtudeBgData(string mKey, string mPath);

/// <summary>What an event's duels look and sound like; a data asset.</summary>
public sealed class EtudeDataSet
{
    public List<EtudeBgData> etudeBgData = [];
    public List<EtudeBgmData> etudeBgmData = [];

    public string? Place => etudeBgData.FindLast(static row => row.mKey == "Bg")?.mPath;

    /// <summary>The music of the casting screen. Of several rows of that kind the last one counts.</summary>
    public EtudeBgmData? Casting => etudeBgmData.FindLast(static row => row.mKey == "unitBgm");

    /// <summary>The music of the duel itself. Of several rows of that kind the last one counts.</summary>
    public EtudeBgmData? Duel => etudeBgmData.FindLast(static row => row.mKey == "inGameBgm");

    public static string PathOf(int program_id) => $"DataAsset/EtudeBattle/{program_id:000}.asset";
}

public sealed class EtudeWinMessageData
{
    public int chara_id;
    public string winMessage = "";
}

/// <summary>What each character says after a victory; a data asset.</summary>
public sealed class EtudeWinMessageDataSet : CutsceneList<EtudeWinMessageData>
{
    public const string Path = "DataAsset/EtudeBattle/WinMessage.asset";

    public string MessageOf(int chara_id) =>
        FilledRows.LastOrDefault(row => row.chara_id == chara_id)?.winMessage ?? "";
}

/// <summary>
/// What is said during duels. Beside the common words, many characters have words of their own, some for only one of
/// the things that are thrown onto the bridge.
/// </summary>
static class DuelWords
{
    public const string Path = "DataAsset/EtudeBattle/InGameMessage.asset";

    /// <summary>
    /// The numbers of the words: of the player's lead and of the rival about the thrown prop, about the other troupe,
    /// and after a defeat.
    /// </summary>
    const int LeadAboutProp = 1, RivalAboutProp = 2, LeadAboutRivals = 3, RivalAboutUs = 4, RivalAfterDefeat = 5,
        LeadAfterDefeat = 6;

    /// <summary>
    /// The words for one duel. Words for this character and prop come before the character's words for any prop, and
    /// these before the common ones.
    /// </summary>
    public static ReelMessageDataAsset Of(
        ReelMessageDataAsset? allWords, int leadCharacter, int rivalCharacter, int thrownPropNumber)
    {
        var wordsByKey = new Dictionary<int, string>();
        foreach (var row in allWords?.FilledRows ?? []) wordsByKey.TryAdd(row.messageId, row.message);
        (int Number, int Character)[] wordsAndSpeakers =
        [
            (LeadAboutProp, leadCharacter), (RivalAboutProp, rivalCharacter),
            (LeadAboutRivals, leadCharacter), (RivalAboutUs, rivalCharacter),
            (RivalAfterDefeat, rivalCharacter), (LeadAfterDefeat, leadCharacter),
        ];
        return new()
        {
            dataList = [.. wordsAndSpeakers.Select(entry => new ReelMessageDataScriptableData
            {
                messageId = entry.Number, message = FindWords(entry.Number, entry.Character)
            })],
        };
        string FindWords(int number, int character) =>
            wordsByKey.GetValueOrDefault(TableKeyOf(number, character, thrownPropNumber))
                ?? wordsByKey.GetValueOrDefault(TableKeyOf(number, character, propNumber: 0))
                ?? wordsByKey.GetValueOrDefault(number, "");

        // The key 10121, for example, is for number 1, character 12 and prop 1.
        static int TableKeyOf(int number, int character, int propNumber) =>
            number * 10000 + character * 10 + propNumber;
    }
}
