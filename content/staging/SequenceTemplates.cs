using Quorel.Content.Templates;

namespace Quorel.Content.Staging;

/// <summary>The templates of all sequences of all scenes.</summary>
public sealed class SequenceTemplates : ITemplates
{
    /// <summary>The name of the object that is moved and scaled when the view changes.</summary>
    public const string ViewName = "ctrlScaleObj";

    /// <summary>The name of the object whose position tells how far the ground has slid past.</summary>
    public const string GroundName = "Ground";

    /// <summary>The prefix of the names of light, curtain and other machinery. No other object has it.</summary>
    public const string RigPrefix = "Rig_";

    public void Write(TemplateBook templates)
    {
        var vocabulary = new SceneVocabulary(Tool.ProjectFolder.Content);
        foreach (var scene in StagedScene.All(vocabulary))
        {
            if (scene.Faults.Count > 0)
            {
                templates.Add($"Staging/{scene.Folder}/{scene.Name}",
                    _ => throw new InvalidDataException(string.Join("\n  ", scene.Faults)));
                continue;
            }
            var (texts, sounds) = (new SceneTexts(scene), new SceneSounds(vocabulary, scene));
            foreach (var sequence in SequenceList.Of(scene))
                templates.Add(sequence.Path, t => Write(t, vocabulary, sequence, texts, sounds));
        }
    }

    public static void Write(TemplateMaker t, SceneVocabulary vocabulary,
        StagedSequence sequence, SceneTexts texts, SceneSounds sounds) =>
            Write(new SequenceWriter(t, sequence.EndTime - sequence.StartTime), vocabulary, sequence, texts, sounds);

    public static void Write(StageWriter writer, SceneVocabulary vocabulary, StagedSequence sequence, SceneTexts texts,
        SceneSounds sounds) => new SequenceCues(writer, vocabulary, sequence, texts, sounds).Write();

    /// <summary>Returns the name of the object from which a sign hangs over a mark.</summary>
    public static string SignNameAt(string stageMark) => "Sign_" + stageMark.Replace('.', '_').Replace(',', '_');

    /// <summary>Returns the name of the object at which the balloons of a voice without a figure end.</summary>
    public static string VoiceNameOf(string voice) => "Voice_" + voice;
}
