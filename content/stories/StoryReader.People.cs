using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// Who stands on the stage, where, and in which dress. Things stand there, too.
public sealed partial class StoryReader
{
    /// <param name="Label">The person's label in the story's tables if it isn't the name, else empty.</param>
    sealed record Standing(string Where, string Label);

    Dictionary<string, Standing> m_stage = [];

    /// <summary>Splits a list at the commas before a person or a thing. Titles of cards have commas, too.</summary>
    string[] Parted(string value) =>
        Regex.Split(value, $", (?=(?:{string.Join('|', m_world.People.Keys.Concat(m_world.Things))})\\b)");

    IEnumerable<(string Who, string Where, string Dress)> Company(string value)
    {
        foreach (string one in Parted(value))
            if (Comer().Match(one) is { Success: true } match)
                yield return (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
    }

    void Enter(string value)
    {
        var all = Company(value).ToList();
        foreach (var (i, (who, where, dress)) in all.Index())
        {
            bool person = m_world.People.ContainsKey(who);
            if (!person && !m_world.Things.Contains(who))
            {
                Unknown("person or thing", who, m_world.People.Keys.Concat(m_world.Things));
                continue;
            }
            if (m_stage.ContainsKey(who)) Bad($"{who} is there already");
            if (where == "") Bad($"where does {who} stand?");
            else if (m_stage.Values.Any(one => one.Where == where)) Bad($"{where} is taken");
            string control = i < all.Count - 1 ? NoWait : "";
            if (!person)
            {
                m_stage[who] = new(where, "");
                string path = $"Img/StoryObj01/{who.Replace(' ', '-')}.png";
                Pictures.TryAdd(path, new ThingPicture(who));
                Do(StorySetting.IdObj, Texture(who, "Obj", path), three: Layer("Thing " + where), six: Fade,
                    control: control);
                continue;
            }
            m_stage[who] = new(where, dress == "" ? "" : Dressed(who, dress));
            Do(StorySetting.IdCharacter, LabelOf(who), three: Layer(where), six: Fade, control: control);
            // The story player remembers faces, but people enter with a calm one.
            Do(StorySetting.IdFace, LabelOf(who), "1");
        }
    }

    string Dressed(string who, string dress)
    {
        var person = m_world.People[who];
        if (!m_world.Dresses.TryGetValue((person.Id, dress), out var card))
        {
            Bad($"no card of {who} is called {dress}");
            return "";
        }
        string label = $"{who} in {dress}", path = $"Img/StoryChr/StoryChr_{person.Id:000}_{card.Picture}.png";
        Pictures.TryAdd(path, new DressedPicture(person.Id, card));
        if (m_named.Add(("chara", label)))
            Basic.Add(new StoryCharaData
            {
                mLabel = label, mNameText = who, mNameBoxColor = person.Plate, mFileName = path,
                mFaceFileName = path.Replace(".png", "_Face.atlas")
            });
        return label;
    }

    void Exit(string value)
    {
        string[] all = value == "all" ? [.. m_stage.Keys] : [.. Company(value).Select(static one => one.Who)];
        foreach (var (i, who) in all.Index())
        {
            if (!m_stage.ContainsKey(who)) Bad($"{who} is not there");
            else Leave(who, i < all.Length - 1 ? NoWait : "");
            m_stage.Remove(who);
        }
    }

    void Leave(string who, string control) =>
        Do(m_world.People.ContainsKey(who) ? StorySetting.IdCharacterOff : StorySetting.IdObjOff,
            m_world.People.ContainsKey(who) ? LabelOf(who) : who, six: Fade, control: control);

    /// <summary>Whether a person is turned to the left, as all are who stand on the right.</summary>
    bool IsTurned(string who) => m_stage.TryGetValue(who, out var here) && StoryMaster.People[here.Where].X > 0;

    void Move(string value)
    {
        foreach (var (who, where, _) in Company(value))
        {
            if (!m_stage.TryGetValue(who, out var here))
            {
                Bad($"{who} is not there");
                continue;
            }
            if (where == "") Bad($"where does {who} go?");
            else if (m_stage.Values.Any(one => one.Where == where)) Bad($"{where} is taken");
            if (where == "") continue;
            bool person = m_world.People.ContainsKey(who), turned = IsTurned(who);
            m_stage[who] = here with { Where = where };
            var (x, z) = StoryMaster.People[where];
            string label = person ? LabelOf(who) : who;
            if (person && turned != IsTurned(who))
                Rows.Add(new()
                {
                    mCommand = StorySetting.IdTween, mArg1 = label, mArg2 = "ScaleTo",
                    mArg3 = $"x={(turned ? 1 : -1)} time=0.16", mArg4 = "linear"
                });
            Rows.Add(new()
            {
                mCommand = StorySetting.IdTween, mArg1 = label, mArg2 = "MoveTo",
                mArg3 = $"x={x}{(person ? $" z={z}" : "")} time=0.4", mArg4 = "easeInOutQuad"
            });
        }
    }

    void Act(string value)
    {
        int blank = value.LastIndexOf(' ');
        string who = blank < 0 ? value : value[..blank];
        int act = Array.IndexOf(["hop", "hops", "bow"], value[(blank + 1)..]);
        if (act < 0 || !m_stage.ContainsKey(who)) Bad($"hop, hops or bow, for somebody on stage: {value}");
        else Do(StorySetting.IdAnime, LabelOf(who), $"Jump0{act + 1}", control: NoWait);
    }

    [GeneratedRegex("^(.+?)(?: (far left|far right|left|middle|right))?(?: in (.+))?$")]
    private static partial Regex Comer();
}
