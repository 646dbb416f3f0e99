using System.Globalization;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// Rows, and the tables to which they refer. The tables only name what the episode uses; what all episodes share stands
// in StoryMaster.
public sealed partial class StoryReader
{
    const string NoWait = StorySetting.WaitType.NoWait;
    readonly HashSet<object> m_addedLabels = [];

    void AddRow(string command, string arg1 = "", string arg2 = "",
        string arg3 = "", string arg6 = "", string waitMode = "") =>
            Rows.Add(new()
            {
                mCommand = command, mArg1 = arg1, mArg2 = arg2, mArg3 = arg3, mArg6 = arg6, mPageCtrl = waitMode
            });

    void AddLabel(string name) => Rows.Add(new() { mCommand = "*" + name });
    void Jump(string name) => AddRow(StorySetting.IdJump, "*" + name);

    static string Number(float number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>How long a change takes: no time in the dark, where it isn't seen, else the usual.</summary>
    string FadeDuration => m_isDark ? NoTime : "";

    /// <summary>The duration of a change that is there at once.</summary>
    const string NoTime = "0";

    /// <summary>Returns the label of a person, dressed as they are on the stage.</summary>
    string LabelOf(string name)
    {
        string label = m_stage.TryGetValue(name, out var placedPerson) && placedPerson.Label != ""
            ? placedPerson.Label
            : name;
        if (m_addedLabels.Add(("chara", label)) && label == name) UsedAssets.Add(new StoryCharaData { mLabel = label });
        return label;
    }

    string RegisterLayer(string name)
    {
        if (m_addedLabels.Add(("layer", name))) UsedAssets.Add(new StoryLayerData { mLabel = name });
        return name;
    }

    string RegisterSound(string name)
    {
        if (m_addedLabels.Add(("sound", name)))
            UsedAssets.Add(new StorySoundData
            {
                mLabel = name, mStreaming = m_world.Songs.TryGetValue(name, out var song) && song.IsStreamed
            });
        return name;
    }

    string RegisterTexture(string label, string type, string file, string fileType = "")
    {
        if (m_addedLabels.Add(("texture", label)))
            UsedAssets.Add(
                new StoryTextureData { mLabel = label, mType = type, mFileName = file, mFileType = fileType });
        return label;
    }

    /// <summary>Adds a spoken line and returns its label, or nothing for three dots.</summary>
    string AddVoice(string who, string text)
    {
        if (text == "...") return "";
        string cue = $"{Voices.Count + 1:000}", label = "voice" + cue;
        Voices.Add(new(cue, who, text.Replace(PlayerName, "Keeper")));
        UsedAssets.Add(
            new StorySoundData { mLabel = label, mType = "Sound004", mCueSheet = VoiceSheet, mCueName = cue });
        return label;
    }
}
