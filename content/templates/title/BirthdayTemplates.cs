using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Touching;
using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Title;

/// <summary>Three wheels with numbers, for a birthday.</summary>
public sealed class BirthdayTemplates : ITemplates
{
    /// <summary>How much larger than their numbers' own measure the wheels are drawn.</summary>
    const float Size = 1.6f;
    const int Seen = 3;

    public void Write(TemplateBook book)
    {
        book.Add("Prefab/UI/Dialog/DialogContL_InputBirthday", t =>
        {
            t.Add<TutorialBirthdayMain>().UprightWindow(570);
            var wheels = t.Object.Get<TutorialBirthdayMain>()!;
            wheels.m_year = Wheel(t, "Year", Words.Tu_Year, -190, 200);
            wheels.m_month = Wheel(t, "Month", Words.Tu_Month, 30, 140);
            wheels.m_day = Wheel(t, "Day", Words.Tu_Day, 220, 140);
        });
        book.Add(TutorialBirthdayMain.PathItem, t =>
        {
            t.Add<TutorialBirthdayItemMain>();
            t.Label("Label", "1990", Letters.Name);
        });
    }

    static TutorialBirthdayMain.Drumroll Wheel(TemplateMaker t, string name, Words heading, float x, float w)
    {
        t.Label($"Head{name}", "", Letters.Second, x, 146).Says(heading);
        float h = Seen * TutorialBirthdayMain.ScrollIntervalWidth * Size;
        var wheel = t.Sprite(name, "Inset", x, 20, w, h + 12).Touch();
        wheel.Sprite("Lit", "Row_1", 0, 0, w - 12, TutorialBirthdayMain.ScrollIntervalWidth * Size);
        var window = wheel.Clip("Window", w, Seen * TutorialBirthdayMain.ScrollIntervalWidth, soft: 14);
        window.Object.Scale = new(Size);
        return new() { m_col = wheel.Object.Get<TouchArea>()!, m_gridMain = window.Group("Numbers").Object };
    }
}
