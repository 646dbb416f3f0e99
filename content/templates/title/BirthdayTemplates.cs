/*
 * Builds the birthday dialog with its wheels for year, month and day, and separately the row that
 * holds one number. WriteInput adds the dialog's component, then stores in it what AddWheel
 * returns for each wheel: the touch area and the empty group for the numbers. The wheels are made
 * without rows here.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Touching;
using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Title;

/// <summary>Three wheels with numbers, for a birthday.</summary>
public sealed class BirthdayTemplates : ITemplates
{
    /// <summary>The scale at which the wheels and their numbers are drawn.</summary>
    /// <summary>The height of a number on a wheel that isn't scaled.</summary>
    internal const float WheelNumberHeight = TutorialBirthdayMain.ScrollIntervalWidth;
    const float WheelScale = 1.6f;
    /// <summary>
    /// An odd count leaves one number in the middle, where the "Lit" strip lies.
    /// </summary>
    const int VisibleNumbers = 3;

    public void Write(TemplateBook templates)
    {
        templates.Add("Prefab/UI/Dialog/DialogContL_InputBirthday", WriteInput);
        templates.Add(TutorialBirthdayMain.PathItem, WriteRow);
    }

    static void WriteInput(TemplateMaker t)
    {
        t.Add<TutorialBirthdayMain>().UprightWindow(height: 570);
        var wheels = t.Object.Get<TutorialBirthdayMain>()!;
        // The wheels reach from -290 to 290 with 50 between neighbours, so a change of one width
        // shifts the others.
        wheels.m_year = AddWheel(t, "Year", Words.Tu_Year, x: -190, w: 200);
        wheels.m_month = AddWheel(t, "Month", Words.Tu_Month, x: 30, w: 140);
        wheels.m_day = AddWheel(t, "Day", Words.Tu_Day, x: 220, w: 140);
    }

    static void WriteRow(TemplateMaker t)
    {
        t.Add<TutorialBirthdayItemMain>();
        t.Label("Label", "1990", Letters.Name);
    }

    static TutorialBirthdayMain.Drumroll AddWheel(TemplateMaker t, string name, Words heading, float x, float w)
    {
        t.Label($"Head{name}", "", Letters.Secondary, x, 146).Says(heading);
        // This height includes the scale, because the wheel's own sprite isn't scaled. The window
        // below takes the plain height and is scaled as a whole, numbers included.
        float h = VisibleNumbers * WheelNumberHeight * WheelScale;
        var wheel = t.Sprite(name, "Inset", x, 20, w, h + 12).AddTouchArea();
        wheel.Sprite("Lit", "Row_1", w: w - 12, h: WheelNumberHeight * WheelScale);
        var window = wheel.ClippedGroup("Window", w, VisibleNumbers * WheelNumberHeight, softness: 14);
        window.Object.Scale = new(WheelScale);
        return new() { m_col = wheel.Object.Get<TouchArea>()!, m_gridMain = window.Group("Numbers").Object };
    }
}
