/*
 * Turns the phone scenes of a story into rows for the story player, and registers the pictures,
 * labels and voices that those rows name. OpenOrClosePhone keeps the open screen in m_phoneScreen,
 * which messages, read marks and posts check. A post also needs TakePhoto before it, which adds no
 * row but leaves the path of its picture in m_photoPath. Mistakes go to AddFault, and the methods
 * then carry on where they can, so a faulty script still yields rows.
 */
using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// The Bottle, in which people write to each other, and the Porthole, through which they show each other photos.
public sealed partial class StoryReader
{
    /// <summary>
    /// The time is emptied whenever a screen opens, so the first message may have any time. The
    /// path is empty unless a photo waits for its post.
    /// </summary>
    string m_messageTime = "", m_photoPath = "";
    /// <summary>
    /// Closing the phone doesn't reset these counts, so photo paths and message numbers don't
    /// repeat.
    /// </summary>
    int m_photoCount, m_messageCount;

    void OpenOrClosePhone(string name, string side, string openingCommand, string closingCommand)
    {
        if (side == Off)
        {
            // Closing the other screen is a fault too, yet the phone counts as closed afterwards.
            if (m_phoneScreen != name) AddFault($"{name} is closed");
            m_phoneScreen = null;
            AddRow(closingCommand);
            return;
        }
        if (m_phoneScreen != null) AddFault($"[{m_phoneScreen}: off] first");
        if (side is not ("" or "left" or "right")) AddFault("left, right or nothing");
        // The rows for light and window must come before the one that opens the screen.
        BringLightBack();
        (m_phoneScreen, m_messageTime) = (name, "");
        HideWindow();
        // At the right, the Bottle is shown farther down, because the menu would cover it.
        bool wouldBeUnderMenu = name == "bottle" && side == "right";
        AddRow(openingCommand, side switch { "left" => "Left", "right" => "Right", _ => "Center" },
            arg2: wouldBeUnderMenu ? "Top" : "");
    }

    void MarkRead(string readerCount)
    {
        // An empty count is allowed; anything else must parse as a whole number.
        if (m_phoneScreen != "bottle" || readerCount != "" && !int.TryParse(readerCount, out _))
            AddFault("[read] or [read: 3], in [bottle]");
        AddRow(StorySetting.IdZoreRead, arg2: readerCount);
    }

    /// <summary>Returns the label under which a person writes, with a round picture. The player has no label.</summary>
    string AddWriterLabel(string who)
    {
        if (who == PlayerName) return "";
        string label = who + " writes", path = $"Img/StoryIcon/StoryIcon_{m_world.People[who].Id:000}.png";
        Pictures.TryAdd(path, new IconPicture(m_world.People[who].Id));
        // The ending " writes" keeps this label apart from the plain name that LabelOf registers
        // for the stage.
        if (m_addedLabels.Add(("chara", label)))
            UsedAssets.Add(new StoryCharaData
            {
                mLabel = label, mNameText = who, mNameBoxColor = m_world.People[who].PlateColour, mFileName = path
            });
        return label;
    }

    void ShowChatMessage(string who, string time, string text)
    {
        m_linesSinceDirection = 0;
        if (m_phoneScreen != "bottle") AddFault("a message without [bottle]");
        // This must return before AddWriterLabel, whose lookup in People throws for an unknown
        // name.
        if (who != PlayerName && !m_world.People.ContainsKey(who))
        {
            AddFault($"{who} has no Bottle");
            return;
        }
        // Times are compared as text, which needs equal digits: "09:58" comes before "10:02", but
        // "9:58" would not. Equal times pass.
        if (string.CompareOrdinal(time, m_messageTime) < 0) AddFault($"{time} after {m_messageTime}");
        m_messageTime = time;
        // The row is filled below and added last, after the rows that hide the window and play the
        // sound.
        var row = new StoryScenarioData
        {
            mCommand = StorySetting.IdZore, mArg1 = AddWriterLabel(who), mArg2 = who == PlayerName ? "" : "Partner",
            mArg6 = time, mArg7 = $"{++m_messageCount}"
        };
        if (StampPattern().Match(text) is { Success: true } stamp)
        {
            var (face, word) = (stamp.Groups[1].Value, stamp.Groups[2].Value);
            CheckReadText(word, width: 14, lines: 1, "stamp");
            if (who == PlayerName || !m_world.Faces.Contains(face))
                AddFault("a stamp shows one of the ten faces of its sender");
            else
            {
                int id = m_world.People[who].Id;
                // For id 7, face "smile" and "Good night!", the path ends in
                // StoryStamp_007_smile_good-night-.png.
                string wordInPath = NoLettersPattern().Replace(word.ToLowerInvariant(), "-"),
                    path = $"Img/StoryStamp/StoryStamp_{id:000}_{face}_{wordInPath}.png";
                Pictures.TryAdd(path, new StampPicture(id, face, word));
                row.mArg3 = RegisterTexture(path, "Stamp", path);
            }
        }
        else
        {
            const int bubbleWidth = 28;
            CheckReadText(text, bubbleWidth, lines: 3, "message");
            CheckManner(who, text);
            // Lines are broken with the widest name in place, so they fit other names too. Wrap
            // must keep that name in one piece, or it isn't changed back.
            row.mText = string.Join('\n', Wrap(text.Replace(PlayerName, WidestName), bubbleWidth))
                .Replace(WidestName, PlayerName);
        }
        HideWindow();
        Rows.Add(new() { mCommand = StorySetting.IdSe, mArg1 = RegisterSound("message") });
        Rows.Add(row);
    }

    void TakePhoto(string photoText)
    {
        var (place, people) = SplitAt(photoText, "; ");
        // PlaceOf has reported the fault already, and m_photoPath stays as it was.
        if (PlaceOf(place) is not { } placePicture) return;
        var subjects = new List<PhotoPicture.Subject>();
        foreach (string entry in people == "" ? [] : SplitList(people))
        {
            // If "smile" is a known face, "Mara smile in red coat" gives Mara, smile and red coat.
            // An unknown face stays part of the name, which then isn't found.
            var match = Regex.Match(entry, $"^(.+?)(?: ({string.Join('|', m_world.Faces)}))?(?: in (.+))?$");
            var (who, face, costume) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
            StoryWorld.Costume? wornCostume = null;
            // A thing has id 0 and its name where a person has a face.
            if (m_world.Things.Contains(who)) subjects.Add(new(0, who, Costume: null));
            else if (!m_world.People.TryGetValue(who, out var person) || face == "")
                AddFault($"a photo shows people with a face, or things: {who}");
            else if (costume != "" && !m_world.Costumes.TryGetValue((person.Id, costume), out wornCostume))
                AddFault($"no card of {who} is called {costume}");
            else subjects.Add(new(person.Id, face, wornCostume));
        }
        m_photoPath = $"Img/StoryPhoto/{m_key}_{++m_photoCount}.png";
        Pictures[m_photoPath] = new PhotoPicture(placePicture, [.. subjects]);
    }

    void ShowPhotoPost(string who, int waveCount, string text)
    {
        if (m_phoneScreen != "porthole" || m_photoPath == "")
            AddFault("a post needs [porthole], and its own [photo: ...] before it");
        if (!m_world.People.TryGetValue(who, out var person))
        {
            AddFault($"{who} has no Porthole");
            return;
        }
        var (words, tag) = SplitAt(text, " #");
        if (!TagPattern().IsMatch(tag)) AddFault("a post ends with one #Tag of 20 letters at most");
        CheckReadText(words, width: 30, lines: 3, "post");
        CheckManner(who, words);
        HideWindow();
        // AddVoice runs only when string.Join below goes through this query; a second pass would
        // add the voices again.
        var voices = person.AnytimeLines.Select(line => AddVoice(who, line)).Where(static voice => voice != "");
        Rows.Add(new()
        {
            mCommand = StorySetting.IdDuzur, mArg1 = AddWriterLabel(who),
            mArg2 = RegisterTexture(m_photoPath, "Duzur", m_photoPath),
            mArg3 = $"{waveCount}", mArg4 = "On",
            mArg6 = $"{m_photoCount}", mArg7 = "#" + tag,
            mText = words,
            mVoice = string.Join(',', voices),
        });
        // The next post needs a photo of its own.
        m_photoPath = "";
    }

    [GeneratedRegex(@"^\((\w+): (.+)\)$")] private static partial Regex StampPattern();
    /// <summary>
    /// Expects lower-case text, since capitals would become dashes too.
    /// </summary>
    [GeneratedRegex("[^a-z0-9]+")] private static partial Regex NoLettersPattern();
    [GeneratedRegex(@"^\w{1,20}$")] private static partial Regex TagPattern();
}
