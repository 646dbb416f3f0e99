using Quorel.Engine.Widgets;
using Quorel.Ui.Dialog;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>What stands in the dialogs that tell of rewards.</summary>
public sealed class RewardTemplates : ITemplates
{
    public void Write(TemplateBook book) => book.Add(UIDialogRewardItem.MessagePath, t =>
    {
        t.Add<UIDialogRewardItem>();
        t.Label("label", "Done: play a lesson.", Letters.Question, 0, 106, 590, 72);
        var one = t.Sprite("m_ctrl01", "Inset", 0, -14, 440, 104);
        one.Picture("textureItem", 80, 80, -160, 0);
        one.Label("labelItem", "Coins ×200", Letters.Name, -100, 0, 306, 72, TextAlign.Left);
        var two = t.Group("m_ctrl02", 0, -14).Off();
        for (int i = 1; i <= 2; i++)
        {
            var half = two.Sprite($"Half{i}", "Inset", i * 304 - 456, 0, 292, 104);
            half.Picture($"m_texture0{i}", 72, 72, -98, 0);
            half.Label($"m_labelItem0{i}", "Coins ×200", Letters.Press, -54, 0, 190, 84, TextAlign.Left);
        }
    });
}
