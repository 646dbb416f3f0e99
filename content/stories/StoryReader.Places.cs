using System.Text.RegularExpressions;
using Quorel.Features.Story;

namespace Quorel.Content.Stories;

// Places, and what lies over them for a while: pictures of the album and the departures board.
public sealed partial class StoryReader
{
    PlacePicture? m_placePicture;

    /// <summary>The label of the place in the story player's tables.</summary>
    string m_placeLabel = "";
    string m_weather = "";

    /// <summary>What the departures board in the hall has said last.</summary>
    string m_boardText = "";

    /// <summary>The order in which the places first came, by their labels.</summary>
    readonly Dictionary<string, int> m_placeDepths = [];

    /// <summary>"picture" or "board" while one lies over the place.</summary>
    string? m_overlay;

    /// <summary>The label of the picture or board that lies over the place.</summary>
    string m_overlayLabel = "";

    /// <summary>How many pictures or boards were shown before the present one without the place in between.</summary>
    int m_overlayDepth;

    /// <summary>How many times the episode has shown the departures board from near.</summary>
    int m_boardCount;

    /// <summary>The pictures of the album that the episode has shown so far.</summary>
    readonly HashSet<string> m_shownPictures = [];

    /// <summary>Shows a new place over the old one, which all people and things leave.</summary>
    void GoTo(string placeText)
    {
        if (PlaceOf(placeText) is not { } place) return;
        if (m_phoneScreen != null) AddFault($"[{m_phoneScreen}: off] first");
        Pictures.TryAdd(place.Path, place);
        foreach (string who in m_stage.Keys) RemoveFromStage(who, NoWait);
        m_stage = [];
        if ((m_placePicture?.Season, m_placePicture?.Hour) != (place.Season, place.Hour)) m_boardText = "";
        m_placePicture = place;
        ShowPlace(place, FadeDuration);
        if (m_overlay != null) HideOverlay();
        if (place.Weather == m_weather) return;
        if (m_weather != "") AddRow(StorySetting.IdEffOut, m_weather, waitMode: NoWait);
        m_weather = place.Weather;
        if (m_weather != "")
            AddRow(StorySetting.IdEffIn,
                RegisterTexture(m_weather, "Effect", $"Prefab/3D/StoryMain/Effect/Eff_{m_weather}.prefab"),
                arg3: RegisterLayer("Weather"), waitMode: NoWait);
    }

    void ShowPlace(PlacePicture place, string fadeDuration)
    {
        string oldLabel = m_placeLabel;
        string boardText = place.HasBoard ? m_boardText : "";
        string label = boardText == "" ? place.Label : $"{place.Label} {boardText}";
        m_placeLabel = RegisterTexture(label, "Bg", place.Path, boardText);
        if (oldLabel == m_placeLabel) return;
        // Each new place lies in front of all places that the story has shown so far. It fades in over them, and when
        // one of them is shown again, it fades out.
        if (!m_placeDepths.TryGetValue(m_placeLabel, out int depth))
        {
            depth = m_placeDepths.Count;
            m_placeDepths.Add(m_placeLabel, depth);
        }
        bool isNewPlaceInFront = oldLabel == "" || depth > m_placeDepths[oldLabel];
        AddRow(StorySetting.IdBg, m_placeLabel,
            arg3: RegisterLayer($"Place{Math.Min(depth, StoryMaster.PlaceCount - 1)}"),
            arg6: isNewPlaceInFront ? fadeDuration : NoTime);
        if (oldLabel != "") AddRow(StorySetting.IdBgOff, oldLabel, arg6: isNewPlaceInFront ? NoTime : fadeDuration);
    }

    PlacePicture? PlaceOf(string placeText)
    {
        string[] parts = placeText.Split(", ");
        string[] seasonAndHour = parts.Length > 1 ? parts[1].Split(' ') : [];
        if (seasonAndHour is not [var season, var hour] || !StoryWorld.Seasons.Contains(season)
            || !StoryWorld.Hours.Contains(hour)) AddFault($"a place needs a season and an hour: {placeText}");
        else if (!m_world.Places.TryGetValue(parts[0], out var place))
            AddUnknownFault("place", parts[0], m_world.Places.Keys);
        else
        {
            foreach (string unknownWeather in parts[2..].Except(StoryWorld.Weathers))
                AddUnknownFault("weather", unknownWeather, StoryWorld.Weathers);
            return new(place, season, hour, parts[2..]);
        }
        return null;
    }

    void ShowAlbumPicture(string pictureName)
    {
        if (pictureName == Off)
        {
            if (m_overlay != "picture") AddFault("no picture is up");
            HideOverlay();
            return;
        }
        if (!m_world.Pictures.TryGetValue(pictureName, out var picture))
        {
            AddFault($"no picture \"{pictureName}\" in the album");
            return;
        }
        if (!IsTest && picture.Episode != m_key) AddFault($"the album shows \"{pictureName}\" for another episode");
        m_shownPictures.Add(pictureName);
        ShowOverlay("picture", RegisterTexture(pictureName, "Illust", picture.Path));
    }

    void ShowBoard(string boardText)
    {
        if (boardText == Off)
        {
            if (m_overlay != "board") AddFault("the board is not up");
            HideOverlay();
            return;
        }
        SetBoardText(boardText);
        Pictures.TryAdd(BoardPicture.Path, new BoardPicture());
        ShowOverlay("board", RegisterTexture($"board {++m_boardCount}", "Illust", BoardPicture.Path, boardText));
    }

    /// <summary>Sets what the departures board says from now on.</summary>
    void SetBoardText(string value)
    {
        m_boardText = value == "empty" ? "" : value;
        string[] lines = m_boardText == "" ? [] : value.Split(" / ");
        foreach (string line in lines)
            if (BoardLinePattern().Match(line) is not { Success: true } match
                || match.Groups[1].Length > 14) AddFault($"the board has a time and fourteen letters a line: {line}");
        if (lines.Length > 6) AddFault("the board has six lines");
    }

    /// <summary>Shows a picture or the board over the place. The text window is hidden meanwhile.</summary>
    void ShowOverlay(string overlay, string label)
    {
        string previousLabel = m_overlay == null ? "" : m_overlayLabel;
        // The new picture lies in front of the one before, which disappears only when the new one covers it.
        m_overlayDepth = m_overlay == null ? 0 : Math.Min(m_overlayDepth + 1, StoryMaster.PictureCount - 1);
        HideWindow();
        // A board that follows a board comes at once, as if only the letters changed.
        bool appearsAtOnce = m_isDark || m_overlay == "board" && overlay == "board";
        if (m_isDark) AddRow(UncoverScene, waitMode: NoWait);
        m_isDark = false;
        AddRow(StorySetting.IdStill, label, arg3: RegisterLayer($"Picture{m_overlayDepth}"),
            arg6: appearsAtOnce ? NoTime : "");
        if (previousLabel != "") AddRow(StorySetting.IdStillOff, previousLabel, arg6: NoTime);
        (m_overlay, m_overlayLabel) = (overlay, label);
    }

    void HideOverlay()
    {
        if (m_placePicture is { } place) ShowPlace(place, NoTime);
        AddRow(StorySetting.IdStillOff, m_overlayLabel, arg6: FadeDuration);
        m_overlay = null;
    }

    /// <summary>Gives the board in the hall new words without showing it from near.</summary>
    void ChangeBoardInHall(string value)
    {
        SetBoardText(value);
        if (m_placePicture is { HasBoard: true } hall) ShowPlace(hall, NoTime);
    }

    [GeneratedRegex(@"^(?:\d\d:\d\d )?([A-Z0-9 ,.?!':-]+)$")] private static partial Regex BoardLinePattern();
}
