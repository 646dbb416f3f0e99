using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// The Bottle, in which people write to each other, and the Porthole, through which they show each other photos.
public sealed partial class StoryReader
{
    string m_clock = "", m_photo = "";
    int m_photos, m_messages;

    void Phone(string name, string value, string start, string end)
    {
        if (value == Off)
        {
            if (m_screen != name) Bad($"{name} is closed");
            m_screen = null;
            Do(end);
            return;
        }
        if (m_screen != null) Bad($"[{m_screen}: off] first");
        if (value is not ("" or "left" or "right")) Bad("left, right or nothing");
        ComeToLight();
        (m_screen, m_clock) = (name, "");
        HideWindow();
        // At the right, the Bottle hangs below the menu.
        Do(start, value switch { "left" => "Left", "right" => "Right", _ => "Center" },
            two: name == "bottle" && value == "right" ? "Top" : "");
    }

    void MarkRead(string value)
    {
        if (m_screen != "bottle" || value != "" && !int.TryParse(value, out _)) Bad("[read] or [read: 3], in [bottle]");
        Do(StorySetting.IdZoreRead, two: value);
    }

    /// <summary>Returns the label of a person who writes, with their round picture. The player has none.</summary>
    string Writer(string who)
    {
        if (who == User) return "";
        string label = who + " writes", path = $"Img/StoryIcon/StoryIcon_{m_world.People[who].Id:000}.png";
        Pictures.TryAdd(path, new IconPicture(m_world.People[who].Id));
        if (m_named.Add(("chara", label)))
            Basic.Add(new StoryCharaData
            {
                mLabel = label, mNameText = who, mNameBoxColor = m_world.People[who].Plate, mFileName = path
            });
        return label;
    }

    void Message(string who, string time, string text)
    {
        m_still = 0;
        if (m_screen != "bottle") Bad("a message without [bottle]");
        if (who != User && !m_world.People.ContainsKey(who))
        {
            Bad($"{who} has no Bottle");
            return;
        }
        if (string.CompareOrdinal(time, m_clock) < 0) Bad($"{time} after {m_clock}");
        m_clock = time;
        var row = new StoryScenarioData
        {
            mCommand = StorySetting.IdZore, mArg1 = Writer(who), mArg2 = who == User ? ""
            : "Partner", mArg6 = time, mArg7 = $"{++m_messages}"
        };
        if (StampText().Match(text) is { Success: true } stamp)
        {
            var (face, word) = (stamp.Groups[1].Value, stamp.Groups[2].Value);
            Read(word, 14, 1, "stamp");
            if (who == User || !m_world.Faces.Contains(face)) Bad("a stamp shows one of the ten faces of its sender");
            else
            {
                int id = m_world.People[who].Id;
                string written = NoLetters().Replace(word.ToLowerInvariant(), "-"),
                    path = $"Img/StoryStamp/StoryStamp_{id:000}_{face}_{written}.png";
                Pictures.TryAdd(path, new StampPicture(id, face, word));
                row.mArg3 = Texture(path, "Stamp", path);
            }
        }
        else
        {
            Read(text, 28, 3, "message");
            Talks(who, text);
            row.mText = string.Join('\n', Wrap(text.Replace(User, Wide), 28)).Replace(Wide, User);
        }
        HideWindow();
        Rows.Add(new() { mCommand = StorySetting.IdSe, mArg1 = Sound("message") });
        Rows.Add(row);
    }

    void Photo(string value)
    {
        var (place, people) = Cut(value, "; ");
        if (PlaceOf(place) is not { } where) return;
        var seen = new List<PhotoPicture.Sitter>();
        foreach (string one in people == "" ? [] : Parted(people))
        {
            var match = Regex.Match(one, $"^(.+?)(?: ({string.Join('|', m_world.Faces)}))?(?: in (.+))?$");
            var (who, face, dress) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
            StoryWorld.Dress? card = null;
            if (m_world.Things.Contains(who)) seen.Add(new(0, who, null));
            else if (!m_world.People.TryGetValue(who, out var person) || face == "")
                Bad($"a photo shows people with a face, or things: {who}");
            else if (dress != "" && !m_world.Dresses.TryGetValue((person.Id, dress), out card))
                Bad($"no card of {who} is called {dress}");
            else seen.Add(new(person.Id, face, card));
        }
        m_photo = $"Img/StoryPhoto/{m_key}_{++m_photos}.png";
        Pictures[m_photo] = new PhotoPicture(where, [.. seen]);
    }

    void Post(string who, int waves, string text)
    {
        if (m_screen != "porthole" || m_photo == "") Bad("a post needs [porthole], and its own [photo: ...] before it");
        if (!m_world.People.TryGetValue(who, out var person))
        {
            Bad($"{who} has no Porthole");
            return;
        }
        var (words, tag) = Cut(text, " #");
        if (!Tag().IsMatch(tag)) Bad("a post ends with one #Tag of 20 letters at most");
        Read(words, 30, 3, "post");
        Talks(who, words);
        HideWindow();
        Rows.Add(new()
        {
            mCommand = StorySetting.IdDuzur, mArg1 = Writer(who), mArg2 = Texture(m_photo, "Duzur", m_photo),
            mArg3 = $"{waves}", mArg4 = "On",
            mArg6 = $"{m_photos}", mArg7 = "#" + tag,
            mText = words,
            mVoice = string.Join(',',
                person.Anytime.Select(line => Voice(who, line)).Where(static voice => voice != "")),
        });
        m_photo = "";
    }

    [GeneratedRegex(@"^\((\w+): (.+)\)$")] private static partial Regex StampText();
    [GeneratedRegex("[^a-z0-9]+")] private static partial Regex NoLetters();
    [GeneratedRegex(@"^\w{1,20}$")] private static partial Regex Tag();
}
