/*
 * Makes the templates anew and yields one line per fault, led by the template's path, so no lines
 * mean no faults.
 */
using Quorel.Content.Tool;

namespace Quorel.Content.Templates;

public static class TemplateChecks
{
    public static IEnumerable<Check> All(string contentFolder) =>
    [
        new("every template finds its parts, states and pictures", () =>
            from template in TemplateJobs.MakeTemplates(contentFolder)
            from fault in template.Faults
            select $"{template.Path}, {fault}"),
    ];
}
