using Quorel.Content.Staging;
using Quorel.Content.Tool;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The seven parts of a show, on the beat of its song. The small figures have sequences of their own beside them: see
/// content/staging/digest.
/// </summary>
public sealed class ShowSequences : ITemplates
{
    /// <summary>The seconds that a thing takes to leave.</summary>
    public const float LeaveSeconds = 0.16f;

    /// <summary>
    /// The length of a frame in seconds. Parts are shorter by it, since each begins a frame after the last one has
    /// ended and must not fall behind the song.
    /// </summary>
    const double FrameSeconds = 1 / 30d;
    const string PathFormat = "Prefab/3D/DigestMain/Sequence/Digest_{0:00}_01";

    /// <summary>The counter and the chest that are used in the turn of each card.</summary>
    static readonly (int Counter, int Chest)[] s_countersAndChests = [(1, 1), (2, 2), (3, 1), (3, 1), (2, 2)];
    static readonly string[] s_soundNames =
        [.. TableFile.Read(System.IO.Path.Combine(ProjectFolder.Content, "staging", "digest", "sounds.tsv"))
            .Select(static row => row["cueName"])];

    public void Write(TemplateBook book)
    {
        AddPart(0, 2.6,
            static part => part.State("Lights", "Dark").State("Flyer", "Fall").Sound("sparkle").Sound("page", 1.7));
        AddPart(1, 2 - FrameSeconds,
            static part => part.State("Lights", "Lit").Sound("spotlight").State("Programme", "In")
                .State("Pennant", "In", 0.2).Sound("page", 1.75));
        AddPart(2, 6 - FrameSeconds, static part =>
        {
            part.State("Actor1/Cloth", "Lead").State("Actor1/WordsPanel/Words", "Lead").Sound("crate").Voice(1);
            AddPoints(part, 1, 2);
        });
        AddPart(3, 8 - FrameSeconds, static part => AddTurns(part, 2, 3));
        AddPart(4, 8 - FrameSeconds, static part => AddTurns(part, 4, 5));
        AddPart(5, 4 - FrameSeconds,
            static part => part.State("Actor6/Cloth", "Guest").State("Actor6/WordsPanel/Words", "Guest")
                .State("GuestThingMoves", "In").Sound("crate", 0.5).Voice(6, 0.5).Sound("tap-good", 1).Sound("slide", 2)
                .Sound("slide", 2.5).Sound("slide", 3));
        AddPart(6, 4 - FrameSeconds, static part =>
        {
            // When the player skips to this part, nothing may be left of the parts before.
            foreach (string owner in (string[])["Flyer", "Programme", "Pennant", "Counter1", "Counter2", "Counter3",
                "Chest1", "Chest2", "GuestThingMoves"])
                part.State(owner, "Off");
            for (int i = 1; i <= 6; i++)
                part.State($"Actor{i}/Cloth", "Off").State($"Actor{i}/WordsPanel/Words", "Off");
            part.State("Lights", "Lit").State("Company", "In").State("CatchCopyMoves", "In", 0.5)
                .State("CatchMoves", "In").State("Air", "On", 2).Sound("seal-claps", 2.3).Sound("applause-large", 2.8);
        });

        void AddPart(int number, double seconds, Action<Part> write) =>
            book.Add(string.Format(PathFormat, number), t => write(new(new(t, seconds), seconds)));
    }

    static void AddTurns(Part part, int firstCard, int secondCard)
    {
        foreach (var (card, startTime) in new[] { (firstCard, 0), (secondCard, 4) })
        {
            part.State($"Actor{card}/Cloth", "Turn", startTime)
                .State($"Actor{card}/WordsPanel/Words", "Turn", startTime).Sound("crate", startTime + 0.5)
                .Voice(card, startTime + 0.5);
            AddPoints(part, card, startTime);
        }
    }

    static void AddPoints(Part part, int card, double startTime)
    {
        var (counter, chest) = s_countersAndChests[card - 1];
        part.State($"Counter{counter}", "Turn", startTime).State($"Chest{chest}", "Turn", startTime + 2.5)
            .Sound("flaps", startTime + 1.7, startTime + 3);
    }

    sealed class Part(SequenceWriter writer, double seconds)
    {
        public Part State(string owner, string state, double startTime = 0)
        {
            writer.AddTimeline(owner, owner).AddState(owner, startTime, seconds, state);
            return this;
        }

        /// <param name="endTime">The second at which the sound is cut off, or 0 to let it end by itself.</param>
        public Part Sound(string cue, double startTime = 0, double endTime = 0)
        {
            writer.AddSound(startTime, endTime > 0 ? endTime : seconds,
                Array.IndexOf(s_soundNames, cue) + 1, endTime > 0);
            return this;
        }

        public Part Voice(int slot, double startTime = 0)
        {
            writer.AddVoice(startTime, seconds, slot);
            return this;
        }
    }
}
