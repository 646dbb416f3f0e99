/*
 * Makes all templates as soon as All is called, then yields a job for each, which only has to
 * write the finished text.
 */
using Quorel.Content.Pictures;
using Quorel.Content.Tool;

namespace Quorel.Content.Templates;

/// <summary>Writes each template as a text file; only those whose text changed are written again.</summary>
public static class TemplateJobs
{
    public static IEnumerable<Job> All(string contentFolder) =>
        from template in MakeTemplates(contentFolder)
        select new Job($"{template.Path}.prefab", [],
            template.Faults.Count == 0 ? template.Json : string.Join('\n', template.Faults), path =>
        {
            // Faults throw only when the job runs, so a faulty template doesn't keep the others
            // from being listed.
            if (template.Faults.Count > 0) throw new InvalidDataException(string.Join("\n  ", template.Faults));
            File.WriteAllText(path, template.Json);
        });

    /// <summary>
    /// The outputs of the picture jobs are the only pictures that templates can find.
    /// </summary>
    public static IReadOnlyList<WrittenTemplate> MakeTemplates(string contentFolder) =>
        TemplateBook.CreateComplete()
            .Make(assets: new(contentFolder, PictureJobs.All(contentFolder).SelectMany(job => job.Outputs)));
}
