using Quorel.Features.Member;

namespace Quorel.Content.Templates.Member;

/// <summary>What the company's pages and dialogs are made of.</summary>
public sealed class MemberTemplates : ITemplates
{
    public void Write(TemplateBook book) => book.Add(MemberInputUnit.Path, t =>
    {
        var field = t.Sprite("InputBase", "Inset", 0, 26, 400, 60).Touch();
        field.Label("UnitName", "Lesson 1", Letters.Name, -8, 1);
        field.Sprite("Sign", "Icon_Edit", 172, 0, 32, 32);
        t.Add<MemberInputUnit>();
    });
}
