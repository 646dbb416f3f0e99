/*
 * Turns a script row into the command object that carries it out. CreateCommand asks getKey for
 * the row's effective name, looks that up in a fixed table and calls the factory found there with
 * the row. The table is filled once and not changed afterwards, and a name without an entry gives
 * null instead of an exception, so callers must be ready for a row without a command.
 */
using Quorel.Features.Story.Data;
using static Quorel.Features.Story.StorySetting;

namespace Quorel.Features.Story.Commands;

/// <summary>Makes the command of a row. Comments, empty rows and unknown names make none.</summary>
public static class StoryCreateCommand
{
    /// <summary>
    /// A new command needs an entry here, or its rows are passed over without an error. The index
    /// form assigns, so a name entered twice would silently keep the later factory. The table holds
    /// factories and not commands because a command is bound to its row and may keep state while it
    /// waits, as StoryCommandTitle does; each call therefore makes a new one.
    /// </summary>
    static readonly Dictionary<string, Func<StoryScenarioData, StoryCommandBase>> s_commands = new()
    {
        [IdTitle] = static row => new StoryCommandTitle(row),
        [IdTitleOff] = static row => new StoryCommandTitleOff(row),
        [IdBg] = static row => new StoryCommandBg(row), [IdBgOff] = static row => new StoryCommandBgOff(row),
        [IdText] = static row => new StoryCommandText(row), [IdSynchro] = static row => new StoryCommandSynchro(row),
        [IdCharacter] = static row => new StoryCommandCharacter(row),
        [IdCharacterOff] = static row => new StoryCommandCharacterOff(row),
        [IdFace] = static row => new StoryCommandFace(row), [IdFaceOff] = static row => new StoryCommandFaceOff(row),
        [IdObj] = static row => new StoryCommandObj(row), [IdObjOff] = static row => new StoryCommandObjOff(row),
        [IdEmotion] = static row => new StoryCommandEmotion(row),
        [IdEmotionOff] = static row => new StoryCommandEmotionOff(row),
        [IdMonologue] = static row => new StoryCommandMonologue(row),
        [IdMonologueEnd] = static row => new StoryCommandMonologueEnd(row),
        [IdFadeIn] = static row => new StoryCommandFadeIn(row),
        [IdFadeOut] = static row => new StoryCommandFadeOut(row),
        [IdUi] = static row => new StoryCommandUi(row), [IdUiOff] = static row => new StoryCommandUiOff(row),
        [IdAnime] = static row => new StoryCommandAnime(row),
        [IdAnimeOff] = static row => new StoryCommandAnimeOff(row),
        [IdBlossom] = static row => new StoryCommandBlossom(row),
        [IdBlossomOff] = static row => new StoryCommandBlossomOff(row),
        [IdReflection] = static row => new StoryCommandReflection(row),
        [IdReflectionOff] = static row => new StoryCommandReflectionOff(row),
        [IdSpeedLine] = static row => new StoryCommandSpeedLine(row),
        [IdSpeedLineOff] = static row => new StoryCommandSpeedLineOff(row),
        [IdVibrate] = static row => new StoryCommandVibrate(row), [IdWait] = static row => new StoryCommandWait(row),
        [IdTween] = static row => new StoryCommandTween(row),
        [IdJump] = static row => new StoryCommandJump(row), [IdChoice] = static row => new StoryCommandChoice(row),
        [IdChoiceEnd] = static row => new StorycommandChoiceEnd(row),
        [IdScenarioLabel] = static row => new StoryCommandScenarioLabel(row),
        [IdStoryClear] = static row => new StoryCommandStoryClear(row),
        [IdStoryContinue] = static row => new StoryCommandStoryContinue(row),
        [IdStoryEnd] = static row => new StoryCommandStoryEnd(row),
        [IdSe] = static row => new StoryCommandSe(row), [IdSeOff] = static row => new StoryCommandSeOff(row),
        [IdSeAllOff] = static row => new StoryCommandSeAllOff(row),
        [IdBgm] = static row => new StoryCommandBgm(row), [IdBgmOff] = static row => new StoryCommandBgmOff(row),
        [IdStill] = static row => new StoryCommandStill(row),
        [IdStillOff] = static row => new StoryCommandStillOff(row),
        [IdZoreStart] = static row => new StoryCommandZoreStart(row),
        [IdZore] = static row => new StoryCommandZore(row), [IdZoreRead] = static row => new StoryCommandZoreRead(row),
        [IdZoreOn] = static row => new StoryCommandZoreOn(row),
        [IdZoreEnd] = static row => new StoryCommandZoreEnd(row),
        [IdDuzurStart] = static row => new StoryCommandDuzurStart(row),
        [IdDuzur] = static row => new StoryCommandDuzur(row), [IdDuzurOn] = static row => new StoryCommandDuzurOn(row),
        [IdDuzurEnd] = static row => new StoryCommandDuzurEnd(row),
        [IdEffInOut] = static row => new StoryCommandEffInOut(row),
        [IdEffIn] = static row => new StoryCommandEffIn(row), [IdEffOut] = static row => new StoryCommandEffOut(row),
    };

    /// <summary>
    /// These are the names after getKey, so compare them with its result and not with mCommand,
    /// which is empty for plain lines and carries the label itself for "*" rows.
    /// </summary>
    public static IReadOnlyCollection<string> Names => s_commands.Keys;

    /// <summary>
    /// A row with no command but with mArg1 filled becomes a character command even if it has text
    /// too; with only mText it becomes a text command. "*start" becomes a scenario label, while a
    /// lone "*" has no second character and is looked up as it stands. The ?. passes on the null of
    /// a failed lookup.
    /// </summary>
    public static StoryCommandBase? CreateCommand(StoryScenarioData row) =>
        s_commands.GetValueOrDefault(getKey(row))?.Invoke(row);

    /// <summary>
    /// The name of the row's command. A row without one is a line, of an actor if the row names one, else of the
    /// narrator.
    /// </summary>
    public static string getKey(StoryScenarioData row) => row.mCommand switch
    {
        "" when row.mArg1 != "" => IdCharacter,
        "" when row.mText != "" => IdText,
        ['*', _, ..] => IdScenarioLabel,
        var name => name,
    };
}
