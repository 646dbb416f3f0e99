using Quorel.Content.Tool;

namespace Quorel.Content.Templates;

public static class TemplateChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every template finds its parts, states and pictures", () =>
            from template in TemplateJobs.MakeTemplates(content)
            from fault in template.Faults
            select $"{template.Path}, {fault}"),
    ];
}
