/*
 * Turns choices, options and jumps into labels and rows, and checks that ways which meet again
 * agree on what is on stage. A choice keeps the scene at its start; each option goes back to it,
 * each branch that reaches its end adds its own end scene, and closing the choice inserts the
 * buttons and goes on from the first end scene. Jumps and their targets are noted with their
 * scenes while the story is read, and CheckEnding compares them when all targets are known, so it
 * has to come last.
 */
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// Choices and jumps. Whichever way the player takes, the same people are on the stage.
public sealed partial class StoryReader
{
    /// <summary>What a story shows and plays at one of its lines: people, sounds, pictures and the place.</summary>
    sealed record Scene(Dictionary<string, PlacedPerson> Stage, HashSet<string> LoopedSounds, string? PhoneScreen,
        string? Overlay, string PlaceLabel, PlacePicture? PlacePicture, string BoardText, string Music, int QuietWords)
    {
        /// <summary>
        /// The place's picture, the board's text and the count of quiet words are carried along but
        /// not compared. People are compared as records, so both the spot and the label with the
        /// costume must be the same.
        /// </summary>
        public bool Matches(Scene other) =>
            (PhoneScreen, Overlay, PlaceLabel, Music)
                    == (other.PhoneScreen, other.Overlay, other.PlaceLabel, other.Music)
                && LoopedSounds.SetEquals(other.LoopedSounds) && Stage.Count == other.Stage.Count
                && Stage.All(person => other.Stage.GetValueOrDefault(person.Key) == person.Value);
    }

    sealed class OpenChoice
    {
        public required Scene StartScene;

        /// <summary>The number of the row before which the buttons are inserted.</summary>
        public required int ButtonsRow;
        /// <summary>
        /// Counts from 1 within the story and goes into the labels "choice 2.1" and "after 2",
        /// which keeps those of different choices apart.
        /// </summary>
        public int Number;

        /// <summary>How many lines of the story were read before the consequence that is being written.</summary>
        public int LinesBefore;
        public readonly List<string> Buttons = [];
        /// <summary>
        /// A branch that jumps away adds no scene, so there can be fewer scenes than buttons, or
        /// none.
        /// </summary>
        public readonly List<Scene> EndScenes = [];
    }

    /// <summary>
    /// The scene is null if the line before the target can't be reached, so that only jumps lead
    /// there.
    /// </summary>
    readonly Dictionary<string, (Scene? Scene, int LinesRead)> m_jumpTargets = [];
    /// <summary>
    /// Row is the line number in the source, not an index into Rows.
    /// </summary>
    readonly List<(int Row, string Name, Scene Scene, int LinesRead)> m_jumps = [];
    OpenChoice? m_openChoice;
    int m_choiceCount;

    /// <summary>
    /// The collections are copied, so what happens later on stage doesn't change a scene that was
    /// kept.
    /// </summary>
    Scene CurrentScene => new(new(m_stage), [.. m_loopedSounds], m_phoneScreen, m_overlay, m_placeLabel, m_placePicture,
        m_boardText, m_music, m_wordsWithoutSound);

    void RestoreScene(Scene scene)
    {
        // Copied again, because the start scene is restored for each option. Without the copy, one
        // option's changes would show up in the next.
        m_stage = new(scene.Stage);
        m_loopedSounds = [.. scene.LoopedSounds];
        m_phoneScreen = scene.PhoneScreen;
        m_overlay = scene.Overlay;
        m_placeLabel = scene.PlaceLabel;
        m_placePicture = scene.PlacePicture;
        m_boardText = scene.BoardText;
        m_music = scene.Music;
        m_wordsWithoutSound = scene.QuietWords;
    }

    void OpenOrEndChoice(string choiceText)
    {
        if (choiceText == "end")
        {
            if (m_openChoice is not { } choice)
            {
                AddFault("no choice is open");
                return;
            }
            // The last option has no option after it to end its branch, so that happens here.
            EndBranch(choice);
            m_openChoice = null;
            if (choice.Buttons.Count is not (2 or 3)) AddFault("a choice has two or three options");
            // Exists is false for an empty list, so the first scene is only asked for when there
            // is one.
            if (choice.EndScenes.Exists(end => !end.Matches(choice.EndScenes[0])))
                AddFault("the consequences leave different people, sounds or pictures on stage");
            // The buttons belong before the branches, but their number and texts are known only
            // now, so they are inserted at the row noted when the choice was opened.
            Rows.InsertRange(choice.ButtonsRow, CreateButtonRows(choice));
            // If every branch jumped away, nobody arrives after the choice.
            m_isNextLineUnreachable = choice.EndScenes.Count == 0;
            if (choice.EndScenes.Count > 0) RestoreScene(choice.EndScenes[0]);
            AddLabel($"after {choice.Number}");
        }
        else if (choiceText != "" || m_openChoice != null) AddFault("[choice] ... [choice: end], one at a time");
        else
        {
            // Comes before the scene and the row number are taken, so that both include what it
            // does.
            BringLightBack();
            m_openChoice = new()
            {
                StartScene = CurrentScene, ButtonsRow = Rows.Count, Number = ++m_choiceCount,
                LinesBefore = m_linesRead
            };
        }
    }

    static IEnumerable<StoryScenarioData> CreateButtonRows(OpenChoice choice)
    {
        const int buttonSpacing = 60;
        // Centres the buttons around 0: two lie at 30 and -30, three at 60, 0 and -60.
        int firstButtonY = (choice.Buttons.Count - 1) * buttonSpacing / 2;
        for (int i = 0; i < choice.Buttons.Count; i++)
            yield return new()
            {
                mCommand = StorySetting.IdChoice, mArg1 = $"*choice {choice.Number}.{i + 1}", mArg5 = "0",
                mArg6 = $"{firstButtonY - i * buttonSpacing}",
                mText = choice.Buttons[i],
            };
        yield return new() { mCommand = StorySetting.IdChoiceEnd };
    }

    void AddChoiceButton(string label)
    {
        EndMonologue();
        if (m_openChoice is not { } choice)
        {
            AddFault("an option without [choice]");
            return;
        }
        // The first option has no branch before it to end. EndBranch needs the old line count and
        // the old reachability, so both are reset only afterwards.
        if (choice.Buttons.Count > 0) EndBranch(choice);
        choice.LinesBefore = m_linesRead;
        m_isNextLineUnreachable = false;
        m_linesSinceDirection = 0;
        RestoreScene(choice.StartScene);
        m_isWindowHidden = false;
        CheckLength(label, width: 32, lines: 1, "button");
        if (choice.Buttons.Contains(label)) AddFault("the same button twice");
        choice.Buttons.Add(label);
        AddLabel($"choice {choice.Number}.{choice.Buttons.Count}");
    }

    /// <summary>Ends the consequence of an option.</summary>
    void EndBranch(OpenChoice choice)
    {
        // With 12 lines before and 15 now, the consequence has three. This is checked before the
        // return below, so it also holds for branches that jump away.
        if (m_linesRead - choice.LinesBefore is < 1 or > 8) AddFault("a consequence has one to eight lines");
        // A branch that has jumped away never meets the others, so it needs neither a scene to
        // compare nor a jump to the end.
        if (m_isNextLineUnreachable) return;
        BringLightBack();
        ShowWindow();
        choice.EndScenes.Add(CurrentScene);
        Jump($"after {choice.Number}");
    }

    void AddJumpTarget(string targetName)
    {
        BringLightBack();
        ShowWindow();
        if (!m_jumpTargets.TryAdd(targetName, (m_isNextLineUnreachable ? null : CurrentScene, m_linesRead)))
            AddFault($"[here: {targetName}] twice");
        if (!m_isNextLineUnreachable) Jump(targetName);
        // Cleared only after the lines above have used it; from here on the story can be reached
        // through the label.
        m_isNextLineUnreachable = false;
        AddLabel(targetName);
    }

    void JumpTo(string targetName)
    {
        BringLightBack();
        ShowWindow();
        // The target may come later in the story, so the jump is only noted here and checked in
        // CheckEnding.
        m_jumps.Add((m_lineNumber, targetName, CurrentScene, m_linesRead));
        Jump(targetName);
        m_isNextLineUnreachable = true;
    }

    void CheckEnding()
    {
        if (m_ending == null) AddFault("the last line is missing: [curtain]");
        foreach (var (row, name, scene, linesRead) in m_jumps)
        {
            // The faults below concern the jump's line, not the last line read.
            m_lineNumber = row;
            if (!m_jumpTargets.TryGetValue(name, out var target)) AddFault($"[go: {name}] leads nowhere");
            else if (target.Scene is { } targetScene && !targetScene.Matches(scene))
                AddFault($"[go: {name}] arrives with other people, sounds or pictures than [here: {name}] has");
            // A loop without a line to read would never end.
            else if (target.LinesRead == linesRead) AddFault($"[go: {name}] goes round without a line to read");
        }
        foreach (string name in m_jumpTargets.Keys.Except(m_jumps.Select(static go => go.Name)))
            AddFault($"nobody goes to [here: {name}]");
        // CheckShape looks the key up directly, so it may only run for an episode that the world
        // lists.
        if (m_world.Episodes.ContainsKey(m_key)) CheckShape();
    }

    /// <summary>
    /// Adds warnings only, which, unlike faults, don't go into the episode's job here.
    /// </summary>
    void CheckShape()
    {
        var (groupTitle, episodeNumber, title) = m_world.Episodes[m_key];
        string[] titles = [.. episodeNumber == 1 ? (string[])[$"[title: {groupTitle}]"] : [],
            episodeNumber is { } n ? $"[episode {n}: {title}]" : $"[episode: {title}]"];
        if (!m_titles.SequenceEqual(titles)) AddWarning($"the titles must be {string.Join(' ', titles)}");
        // A sample is the beginning of a story, for players who haven't earned the story yet.
        bool isSample = m_key.EndsWith('s');
        // "main_001_002" follows "main_001_001".
        string nextKey = isSample ? "" : $"{m_key[..^3]}{int.Parse(m_key[^3..]) + 1:000}";
        string expectedEnding = Kind == "StoryMini" ? "end" : "complete";
        // A sample is always continued; another episode is if it has a group title and the next
        // number exists.
        if (isSample || groupTitle != null && m_world.Episodes.ContainsKey(nextKey)) expectedEnding = "to be continued";
        string lastLine = expectedEnding == "end" ? "[curtain]" : $"[curtain: {expectedEnding}]";
        if (m_ending != expectedEnding) AddWarning($"the last line must be {lastLine}");
        foreach (var (picture, _) in m_world.Pictures.Where(one => one.Value.Episode == m_key
            && !m_shownPictures.Contains(one.Key)))
            AddWarning($"the album has a picture from this episode: [picture: {picture}]");
        var (minLines, maxLines, _) = s_kinds[Kind];
        if (!isSample && (m_linesRead < minLines || m_linesRead > maxLines))
            AddWarning($"{m_linesRead} lines; {Kind} stories have {minLines} to {maxLines}");
        // Of 30 lines, 10 may be told; 11 give 33, which is more than 30, and a warning.
        if (m_narratedLines * 3 > m_linesRead)
            AddWarning($"{m_narratedLines} of {m_linesRead} lines are told; a third at most, the rest is said");
    }
}
