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
        Add(0, 2.6,
            static part => part.State("Lights", "Dark").State("Flyer", "Fall").Sound("sparkle").Sound("page", 1.7));
        Add(1, 2 - FrameSeconds,
            static part => part.State("Lights", "Lit").Sound("spotlight").State("Programme", "In")
                .State("Pennant", "In", 0.2).Sound("page", 1.75));
        Add(2, 6 - FrameSeconds, static part =>
        {
            part.State("Actor1/Cloth", "Lead").State("Actor1/WordsPanel/Words", "Lead").Sound("crate").Voice(1);
            AddPoints(part, 1, 2);
        });
        Add(3, 8 - FrameSeconds, static part => AddTurns(part, 2, 3));
        Add(4, 8 - FrameSeconds, static part => AddTurns(part, 4, 5));
        Add(5, 4 - FrameSeconds,
            static part => part.State("Actor6/Cloth", "Guest").State("Actor6/WordsPanel/Words", "Guest")
                .State("GuestThingMoves", "In").Sound("crate", 0.5).Voice(6, 0.5).Sound("tap-good", 1).Sound("slide", 2)
                .Sound("slide", 2.5).Sound("slide", 3));
        Add(6, 4 - FrameSeconds, static part =>
        {
            // When the player skips to this part, nothing may be left of the parts before.
            foreach (string rest in (string[])["Flyer", "Programme", "Pennant", "Counter1", "Counter2", "Counter3",
                "Chest1", "Chest2", "GuestThingMoves"])
                part.State(rest, "Off");
            for (int i = 1; i <= 6; i++)
                part.State($"Actor{i}/Cloth", "Off").State($"Actor{i}/WordsPanel/Words", "Off");
            part.State("Lights", "Lit").State("Company", "In").State("CatchCopyMoves", "In", 0.5)
                .State("CatchMoves", "In").State("Air", "On", 2).Sound("seal-claps", 2.3).Sound("applause-large", 2.8);
        });

        void Add(int number, double seconds, Action<Part> write) =>
            book.Add(string.Format(PathFormat, number), t => write(new(new(t, seconds), seconds)));
    }

    static void AddTurns(Part part, int first, int second)
    {
        foreach (var (card, at) in new[] { (first, 0), (second, 4) })
        {
            part.State($"Actor{card}/Cloth", "Turn", at).State($"Actor{card}/WordsPanel/Words", "Turn", at)
                .Sound("crate", at + 0.5).Voice(card, at + 0.5);
            AddPoints(part, card, at);
        }
    }

    static void AddPoints(Part part, int card, double at)
    {
        var (counter, chest) = s_countersAndChests[card - 1];
        part.State($"Counter{counter}", "Turn", at).State($"Chest{chest}", "Turn", at + 2.5)
            .Sound("flaps", at + 1.7, at + 3);
    }

    sealed class Part(SequenceWriter writer, double seconds)
    {
        public Part State(string owner, string state, double at = 0)
        {
            writer.AddTimeline(owner, owner).AddState(owner, at, seconds, state);
            return this;
        }

        /// <param name="until">The second at which the sound is cut off, or 0 to let it end by itself.</param>
        public Part Sound(string cue, double at = 0, double until = 0)
        {
            writer.AddSound(at, until > 0 ? until : seconds, Array.IndexOf(s_soundNames, cue) + 1, until > 0);
            return this;
        }

        public Part Voice(int slot, double at = 0)
        {
            writer.AddVoice(at, seconds, slot);
            return this;
        }
    }
}
