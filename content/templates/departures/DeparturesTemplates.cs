using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Ui.List;

namespace Quorel.Content.Templates.Departures;

/// <summary>The list of open lessons, two in a row.</summary>
public sealed class DeparturesTemplates : ITemplates
{
    const float RowWidth = 512, RowHeight = 120;

    public void Write(TemplateBook book)
    {
        book.Add(AppSceneActing.MainPath, t => t.List("Lessons", 2 * RowWidth, 488, RowWidth, RowHeight, 2).Stretched().Add<CommonCamScrollView>());
        book.Add(AppSceneActing.ItemPath, t =>
        {
            t.Add<LessonRow>().Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, RowHeight)).Add<UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
            var row = t.Sprite("Row", "Row_0", 0, 0, RowWidth - 10, RowHeight - 10).Touch();
            row.Framed("Partner", 92, 92, -RowWidth / 2 + 62, 2).Front(2);
            row.Label("Title", "From the top", Letters.Press, -132, 28, 290, align: TextAlign.Left).Front(2);
            row.Label("Play", "The Play Without a Last Page", Letters.Second, -132, 0, 300, align: TextAlign.Left).Front(2);
            for (int i = 0; i < 3; i++) row.Sprite($"Lamp{i + 1}", "Lamp_Mission_0", -116 + i * 36, -30, 30, 30).Front(2);
            row.Sprite("Lp", "Cn_Lp", 176, -8, 40, 40).Front(2);
            row.Label("Cost", "6", Letters.Name, 212, -8).Front(2);
            row.Badge("Clear", BadgeOf.Clear, 196, 34).Front(3);
        });
    }
}
