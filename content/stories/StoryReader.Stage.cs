using Quorel.Features.Story.Data;
using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Commands;

namespace Quorel.Content.Stories;

// Stage directions.
public sealed partial class StoryReader
{
    /// <param name="Label">By which the player knows him, when that isn't his name.</param>
    sealed record Standing(string Where, string Label);

    static readonly string[] s_bare = ["fade", "choice", "bottle", "porthole", "read", "flash", "shake", "curtain"];

    Dictionary<string, Standing> m_stage = [];
    HashSet<string> m_looped = [];
    readonly List<string> m_titles = [];
    readonly HashSet<string> m_shown = [];

    /// <summary>"bottle" or "porthole" while one is open, "picture" or "board" while one is up.</summary>
    string? m_screen, m_up, m_ended;
    string m_place = "", m_weather = "", m_music = "", m_upLabel = "";

    /// <summary>Where it happens, and what the hall's board has said last.</summary>
    PlacePicture? m_at;
    string m_says = "";

    /// <summary>The window has been taken away for a look at something.</summary>
    bool m_hidden;
    bool m_dark = true, m_gone;
    int m_reads, m_told, m_still, m_quiet, m_page, m_boards, m_ups;

    void Directions(string line)
    {
        var found = Direction().Matches(line);
        if (Direction().Replace(line, "").Trim() != "" || found.Count != line.Count(static letter => letter == '['))
        {
            Bad($"not a stage direction: {line}");
            return;
        }
        foreach (Match match in found)
        {
            var (name, number, value) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
            if (value == "" && !s_bare.Contains(name))
            {
                Bad($"[{name}: what?]");
                continue;
            }
            if (m_ended != null) Bad("something follows the end");
            if (m_gone && name is not ("choice" or "here")) Bad("nobody gets here: [go] stands before it");
            m_still = 0;
            EndMonologue();
            Direct(name, number, value);
        }
    }

    void Direct(string name, string number, string value)
    {
        switch (name)
        {
            case "place": GoTo(value); break;
            case "fade":
                if (value is not ("" or "white")) Bad("[fade] or [fade: white]");
                if (m_dark) Bad("it is dark already");
                Do(StorySetting.IdFadeIn, two: value == "white" ? "FFFFFF" : "1C1838");
                m_dark = true;
                break;
            case "enter": Enter(value); break;
            case "exit": Exit(value); break;
            case "move": Move(value); break;
            case "act":
                int blank = value.LastIndexOf(' ');
                string who = blank < 0 ? value : value[..blank];
                int act = Array.IndexOf(["hop", "hops", "bow"], value[(blank + 1)..]);
                if (act < 0 || !m_stage.ContainsKey(who)) Bad($"hop, hops or bow, for somebody on stage: {value}");
                else Do(StorySetting.IdAnime, LabelOf(who), $"Jump0{act + 1}", control: NoWait);
                break;
            case "music": Music(value); break;
            case "sound": Noise(value); break;
            case "picture": Picture(value); break;
            case "board": Board(value); break;
            case "wall":
                Write(value);
                if (m_at is { HasBoard: true } hall) Show(hall, "0");
                break;
            case "title":
                m_titles.Add($"[title: {value}]");
                ComeToLight();
                Rows.Add(new() { mCommand = StorySetting.IdTitle, mArg1 = "1", mText = value });
                Do(StorySetting.IdTitleOff, "1", "Out");
                break;
            case "episode":
                m_titles.Add($"[episode{(number == "" ? "" : " " + number)}: {value}]");
                ComeToLight();
                Rows.Add(new()
                {
                    mCommand = StorySetting.IdTitle, mArg1 = number == "" ? "3" : "2",
                    mArg5 = number != "" && Kind == "main" && m_world.Episodes.ContainsKey(m_key)
                        ? $"{int.Parse(m_key[5..8])}"
                        : "", mArg6 = number, mText = value
                });
                Do(StorySetting.IdTitleOff, number == "" ? "3" : "2");
                m_hidden = false;
                break;
            case "wait":
                if (!HalfSeconds().IsMatch(value) || value == "0") Bad("wait half seconds, ten at most");
                else
                    Do(StorySetting.IdWait,
                        six: Number(2 * float.Parse(value, System.Globalization.CultureInfo.InvariantCulture)));
                break;
            case "flash":
                Do(StorySetting.IdFadeIn, two: "FFFFFF", six: "0.08");
                Do(StorySetting.IdFadeOut, six: "0.22");
                break;
            case "shake":
                Do(StorySetting.IdVibrate);
                Do(StorySetting.IdTween, m_place, "ShakePosition", "x=16 y=12 time=0.5");
                break;
            case "rush": Switch(value, StorySetting.IdSpeedLine, StorySetting.IdSpeedLineOff); break;
            case "memory": Switch(value, StorySetting.IdReflection, StorySetting.IdReflectionOff); break;
            case "choice": Choice(value); break;
            case "here": Here(value); break;
            case "go": Go(value); break;
            case "bottle": Phone(name, value, StorySetting.IdZoreStart, StorySetting.IdZoreEnd); break;
            case "porthole": Phone(name, value, StorySetting.IdDuzurStart, StorySetting.IdDuzurEnd); break;
            case "read": MarkRead(value); break;
            case "photo": Photo(value); break;
            case "do": Row(value); break;
            case "curtain":
                if (value is not ("" or "clear" or "to be continued")) Bad($"no end \"{value}\"");
                if (m_dark) Bad("the light never came back");
                if (m_screen != null) Bad($"[{m_screen}: off] first");
                if (m_choice != null) Bad("[choice: end] first");
                m_ended = value == "" ? "end" : value;
                Do(value switch { "clear" => StorySetting.IdStoryClear, "" => StorySetting.IdStoryEnd,
                    _ => StorySetting.IdStoryContinue });
                // Whoever skips runs the last end: nothing more to tap away. The first evening's ticket is torn by all.
                if (value == "to be continued" && m_key != FirstEpisode) Do(StorySetting.IdStoryEnd);
                break;
            default: Bad($"no stage direction \"{name}\""); break;
        }
    }

    /// <summary>A command of the player as it is, with its first cells.</summary>
    void Row(string value)
    {
        string[] cells = value.Split(", ");
        if (!StoryCreateCommand.Names.Contains(cells[0]) || cells.Length > 4)
            Bad($"no command \"{cells[0]}\" with three cells at most");
        else if (!IsTest) Bad("[do] is for tests");
        else
            Do(cells[0], cells.ElementAtOrDefault(1) ?? "", cells.ElementAtOrDefault(2) ?? "",
                cells.ElementAtOrDefault(3) ?? "");
    }

    /// <summary>The light comes back with the next thing to read or to look at.</summary>
    void ComeToLight()
    {
        if (m_dark) Do(StorySetting.IdFadeOut);
        m_dark = false;
    }

    void HideWindow()
    {
        if (!m_hidden) Do(StorySetting.IdUiOff, "Window");
        m_hidden = true;
    }

    /// <summary>Comes back with the next page.</summary>
    void ShowWindow()
    {
        if (m_hidden) Do(StorySetting.IdUi, "Window");
        m_hidden = false;
    }

    void Switch(string value, string on, string off)
    {
        if (value is not ("on" or "off")) Bad("on or off");
        Do(value == "on" ? on : off);
    }

    /// <summary>The new place comes over the old one, and everybody leaves that.</summary>
    void GoTo(string value)
    {
        if (PlaceOf(value) is not { } place) return;
        if (m_screen != null) Bad($"[{m_screen}: off] first");
        Pictures.TryAdd(place.Path, place);
        foreach (string who in m_stage.Keys) Leave(who, NoWait);
        m_stage = [];
        if ((m_at?.Season, m_at?.Hour) != (place.Season, place.Hour)) m_says = "";
        m_at = place;
        Show(place, Fade);
        m_up = m_up == null ? null : Down();
        if (place.Weather == m_weather) return;
        if (m_weather != "") Do(StorySetting.IdEffOut, m_weather, control: NoWait);
        m_weather = place.Weather;
        if (m_weather != "")
            Do(StorySetting.IdEffIn, Texture(m_weather, "Effect", $"Prefab/3D/StoryMain/Effect/Eff_{m_weather}.prefab"),
                three: Layer("Weather"), control: NoWait);
    }

    readonly Dictionary<string, int> m_depths = [];

    void Show(PlacePicture place, string fade)
    {
        string old = m_place, says = place.HasBoard ? m_says : "";
        m_place = Texture(says == "" ? place.Label : $"{place.Label} {says}", "Bg", place.Path, says);
        if (old == m_place) return;
        // The later one lies in front. When it comes back, the one before goes in its stead.
        int depth = m_depths.TryGetValue(m_place, out int known) ? known : m_depths[m_place] = m_depths.Count;
        bool before = old == "" || depth > m_depths[old];
        Do(StorySetting.IdBg, m_place, three: Layer($"Place{Math.Min(depth, StoryMaster.Places - 1)}"),
            six: before ? fade : "0");
        if (old != "") Do(StorySetting.IdBgOff, old, six: before ? "0" : fade);
    }

    PlacePicture? PlaceOf(string value)
    {
        string[] parts = value.Split(", ");
        string[] when = parts.Length > 1 ? parts[1].Split(' ') : [];
        if (when is not [var season, var hour] || !StoryWorld.Seasons.Contains(season)
            || !StoryWorld.Hours.Contains(hour)) Bad($"a place needs a season and an hour: {value}");
        else if (!m_world.Places.TryGetValue(parts[0], out var place)) Unknown("place", parts[0], m_world.Places.Keys);
        else
        {
            foreach (string odd in parts[2..].Except(StoryWorld.Weathers))
                Unknown("weather", odd, StoryWorld.Weathers);
            return new(place, season, hour, parts[2..]);
        }
        return null;
    }

    /// <summary>Titles of cards have commas, too: only one before somebody or something parts.</summary>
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
            // The player remembers faces; everybody comes with a calm one.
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

    /// <summary>Whoever stands on the right is turned to the left.</summary>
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

    void Music(string value)
    {
        if (value != Off && !m_world.Songs.ContainsKey(value)) Unknown("song", value, m_world.Songs.Keys);
        if (value == m_music) return;
        if (m_music != "") Do(StorySetting.IdBgmOff, m_music, control: NoWait);
        m_music = value == Off ? "" : value;
        if (m_music != "")
            Rows.Add(new()
            {
                mCommand = StorySetting.IdBgm, mArg1 = Sound(m_music), mArg3 = "On", mArg5 = "1", mArg6 = "1"
            });
    }

    void Noise(string value)
    {
        var match = Noisy().Match(value);
        var (name, how) = (match.Groups[1].Value, match.Groups[2].Value);
        if (!m_world.Sounds.TryGetValue(name, out bool loops))
        {
            Unknown("sound", name, m_world.Sounds.Keys);
            return;
        }
        if (loops != how is " on" or " off") Bad($"{name}: on and off are for sounds that go on, and only for them");
        if (how == " off" ? !m_looped.Remove(name) : how == " on" && !m_looped.Add(name))
            Bad($"{name} is {how.Trim()} already");
        if (how == " off") Do(StorySetting.IdSeOff, Sound(name), control: NoWait);
        else
            Rows.Add(new()
            {
                mCommand = StorySetting.IdSe, mArg1 = Sound(name), mArg3 = how == " on" ? "On" : "",
                mArg5 = how == " on" ? "0.5" : "", mArg6 = how == " on" ? "0.8" : ""
            });
        // Whoever taps meanwhile would think that nobody hears him, so a sound keeps the line waiting only for as long
        // as it takes to prick up one's ears.
        if (how == ", wait") Do(StorySetting.IdWait, six: "1.6");
    }

    void Picture(string value)
    {
        if (value == Off)
        {
            if (m_up != "picture") Bad("no picture is up");
            m_up = Down();
            return;
        }
        if (!m_world.Pictures.TryGetValue(value, out var picture))
        {
            Bad($"no picture \"{value}\" in the album");
            return;
        }
        if (!IsTest && picture.Episode != m_key) Bad($"the album shows \"{value}\" for another episode");
        m_shown.Add(value);
        Up("picture", Texture(value, "Illust", picture.Path));
    }

    void Board(string value)
    {
        if (value == Off)
        {
            if (m_up != "board") Bad("the board is not up");
            m_up = Down();
            return;
        }
        Write(value);
        Pictures.TryAdd(BoardPicture.Path, new BoardPicture());
        Up("board", Texture($"board {++m_boards}", "Illust", BoardPicture.Path, value));
    }

    /// <summary>What the departures board says from now on.</summary>
    void Write(string value)
    {
        m_says = value == "empty" ? "" : value;
        string[] lines = m_says == "" ? [] : value.Split(" / ");
        foreach (string line in lines)
            if (BoardLine().Match(line) is not { Success: true } match
                || match.Groups[1].Length > 14) Bad($"the board has a time and fourteen letters a line: {line}");
        if (lines.Length > 6) Bad("the board has six lines");
    }

    /// <summary>The window leaves while one looks.</summary>
    void Up(string what, string label)
    {
        string before = m_up == null ? "" : m_upLabel;
        // The later one lies in front: the one before goes only when it has been looked at.
        m_ups = m_up == null ? 0 : Math.Min(m_ups + 1, StoryMaster.Pictures - 1);
        HideWindow();
        // Where the board stays up, only its letters change.
        bool atOnce = m_dark || (m_up, what) == ("board", "board");
        if (m_dark) Do(StorySetting.IdFadeOut, control: NoWait);
        m_dark = false;
        Do(StorySetting.IdStill, label, three: Layer($"Picture{m_ups}"), six: atOnce ? "0" : "");
        if (before != "") Do(StorySetting.IdStillOff, before, six: "0");
        (m_up, m_upLabel) = (what, label);
    }

    string? Down()
    {
        if (m_at is { } place) Show(place, "0");
        Do(StorySetting.IdStillOff, m_upLabel, six: Fade);
        return null;
    }

    [GeneratedRegex(@"\[([a-z]+)(?: (\d+))?(?:: ([^\]]+))?\]")] private static partial Regex Direction();
    [GeneratedRegex("^(.+?)(?: (far left|far right|left|middle|right))?(?: in (.+))?$")]
    private static partial Regex Comer();
    [GeneratedRegex("^(.+?)(, wait| on| off)?$")] private static partial Regex Noisy();
    [GeneratedRegex(@"^\d(\.5)?$")] private static partial Regex HalfSeconds();
    [GeneratedRegex(@"^(?:\d\d:\d\d )?([A-Z0-9 ,.?!':-]+)$")] private static partial Regex BoardLine();
}
