using System.Text.RegularExpressions;
using Quorel.Features.Story;

namespace Quorel.Content.Stories;

// Places, and what lies over them for a while: pictures of the album and the departures board.
public sealed partial class StoryReader
{
    /// <summary>The place, and what the board in the hall has said last.</summary>
    PlacePicture? m_at;
    string m_says = "";

    /// <summary>The labels of the place and of its weather.</summary>
    string m_place = "", m_weather = "";

    /// <summary>The order in which the places first came, by their labels.</summary>
    readonly Dictionary<string, int> m_depths = [];

    /// <summary>"picture" or "board" while one lies over the place, its label, and how many lie below it.</summary>
    string? m_up;
    string m_upLabel = "";
    int m_ups;

    /// <summary>How many boards the episode has shown so far, and which pictures of the album.</summary>
    int m_boards;
    readonly HashSet<string> m_shown = [];

    /// <summary>Shows a new place over the old one, which all people and things leave.</summary>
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
        if (m_up != null) Down();
        if (place.Weather == m_weather) return;
        if (m_weather != "") Do(StorySetting.IdEffOut, m_weather, control: NoWait);
        m_weather = place.Weather;
        if (m_weather != "")
            Do(StorySetting.IdEffIn, Texture(m_weather, "Effect", $"Prefab/3D/StoryMain/Effect/Eff_{m_weather}.prefab"),
                three: Layer("Weather"), control: NoWait);
    }

    void Show(PlacePicture place, string fade)
    {
        string old = m_place, says = place.HasBoard ? m_says : "";
        m_place = Texture(says == "" ? place.Label : $"{place.Label} {says}", "Bg", place.Path, says);
        if (old == m_place) return;
        // The later place lies in front. When the earlier one comes back, the later one fades away instead.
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

    void Picture(string value)
    {
        if (value == Off)
        {
            if (m_up != "picture") Bad("no picture is up");
            Down();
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
            Down();
            return;
        }
        Write(value);
        Pictures.TryAdd(BoardPicture.Path, new BoardPicture());
        Up("board", Texture($"board {++m_boards}", "Illust", BoardPicture.Path, value));
    }

    /// <summary>Sets what the departures board says from now on.</summary>
    void Write(string value)
    {
        m_says = value == "empty" ? "" : value;
        string[] lines = m_says == "" ? [] : value.Split(" / ");
        foreach (string line in lines)
            if (BoardLine().Match(line) is not { Success: true } match
                || match.Groups[1].Length > 14) Bad($"the board has a time and fourteen letters a line: {line}");
        if (lines.Length > 6) Bad("the board has six lines");
    }

    /// <summary>Shows a picture or the board over the place. The text window is hidden meanwhile.</summary>
    void Up(string what, string label)
    {
        string before = m_up == null ? "" : m_upLabel;
        // The new picture lies in front, and the one before goes only when the player has seen the new one.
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

    void Down()
    {
        if (m_at is { } place) Show(place, "0");
        Do(StorySetting.IdStillOff, m_upLabel, six: Fade);
        m_up = null;
    }

    /// <summary>Gives the board in the hall new words without showing it from near.</summary>
    void WriteOnWall(string value)
    {
        Write(value);
        if (m_at is { HasBoard: true } hall) Show(hall, "0");
    }

    [GeneratedRegex(@"^(?:\d\d:\d\d )?([A-Z0-9 ,.?!':-]+)$")] private static partial Regex BoardLine();
}
