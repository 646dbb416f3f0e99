/*
 * Fills a wide dialog with the cards of the draw just made and lets the player draw again or
 * leave. Open creates the dialog, has Show fill it from the current AppSceneScoutMain, and only
 * then brings it in. OK closes the dialog and opens the scout scene at the same scout, while a
 * ticket closes it and asks AppSceneScoutMain for another draw. All data about the draw is read
 * from that scene's instance, so it must exist for as long as the dialog can be used.
 */
using Quorel.Features.Cards;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Tutorial;
using Consume = Quorel.Core.Sys.ScoutConsumeType;
using Words = Quorel.Text.FixedStringAppStringScout.ID;

namespace Quorel.Features.Scout.Staging;

/// <summary>The list of those who have just arrived, with the way to more of them.</summary>
public sealed class ScoutResult : Component
{
    public const string Path = "Prefab/UI/ScoutMain/DialogContW_ScoutResult";
    const string Tag = AppSceneScoutMain.TagName;

    /// <summary>Where OK stands beside the tickets for another draw.</summary>
    const float OkAside = 374;

    /// <summary>
    /// Runs parallel to m_name: index i in both is the place of arrival i, so m_name needs at least
    /// as many entries.
    /// </summary>
    [Authored] SceneObject[] m_link = [];
    [Authored] Label[] m_name = [];
    [Authored] SceneObject m_sun = null!, m_purse = null!;
    [Authored] Label m_over = null!, m_letter = null!, m_owned = null!;
    [Authored] Picture m_currency = null!;
    [Authored] ScoutItemButton m_one = null!, m_ten = null!;

    static AppSceneScoutMain Screen => AppSceneScoutMain.Instance!;

    public static void Open()
    {
        // Declared before the assignment because the OK handler captures the variable; it is read
        // only when the button is pressed.
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, SysString.GetScout(Words.Sc_Dialog_Title05), Path, UIDialog.Button.S_Po, SysString.OK,
            _ =>
            {
                if (!SysUser.TutorialClear) TutorialMainManager.Instance?.OffFilter();
                dialog.Out(static _ => AppSceneScout.Open(Screen.ScoutRow.scout_id));
            }, App.UI.Front, Tag);
        dialog.ui!.Get<ScoutResult>()!.Show(dialog);
        dialog.In(static _ =>
        {
            if (!SysUser.TutorialClear) TutorialMainManager.Instance?.InCursor(TutorialMainDef.CursorType.ScoutResult, null);
        });
    }

    void Show(UIDialog dialog)
    {
        var arrivals = Screen.Arrivals;
        for (int i = 0; i < m_link.Length; i++)
        {
            // Clears the prefab's text, so places beyond the last arrival stay blank.
            m_name[i].Text = "";
            if (i < arrivals.Count) ShowCard(i, arrivals[i]);
        }
        // One alone stands in the middle.
        if (arrivals.Count == 1) m_link[0].Parent!.Place = new(-m_link[0].Place.X, (m_link[^1].Place.Y - m_link[0].Place.Y) / 2, 0);
        // Needs at least one arrival, as Last throws on an empty list. OrderBy is stable, so the
        // later of equals wins: rarities 3, 4, 4 give place 2. A card the master data lacks counts
        // as 0.
        var best = arrivals.Select(static (one, i) => (Rarity: SysMaster.GetCardObject(one.option_id ?? 0)?.rarity ?? 0, Place: i)).OrderBy(static one => one.Rarity).Last();
        m_sun.Active = best.Rarity >= (int)Sys.Rarity.SR;
        m_sun.Place = m_link[best.Place].Place;

        m_over.Object.Active = Screen.Drawn.over_flag == 1;
        var letter = SysMaster.GetScoutBonusLetterInfo(ScoutRules.Bonus(Screen.ScoutRow, Screen.Way));
        m_letter.Text = letter.num > 0 ? string.Format(SysString.GetScoutMain(FixedStringAppStringScoutMain.ID.Scm_InfoSet01) ?? "", SysString.GetItemName(letter.option_id ?? 0), letter.num) : "";
        OfferMore(dialog);
    }

    void ShowCard(int place, ItemEventInfoObject one)
    {
        int card = one.option_id ?? 0;
        var icon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_link[place], Tag).Get<UICardIcon>()!;
        icon.Show(card, Tag, isLoadAsync: false);
        icon.EnableNew(one.new_flag == 1);
        m_name[place].Text = SysString.GetCharaFirstName(SysMaster.GetCardObject(card)?.chara_id ?? 0);
        LongTapHelper.Get(icon.col.Object).OnLongTap += () => StaticDialog.CardDetail_InScoutCard(card);
    }

    /// <summary>Only boats that come again and again can be met again from here.</summary>
    void OfferMore(UIDialog dialog)
    {
        // Type, way of paying and finished tutorial must all fit, since the "or" patterns bind
        // more tightly than &&.
        bool again = (Sys.ScoutType)Screen.ScoutRow.scout_type is Sys.ScoutType.Friend or Sys.ScoutType.Premium or Sys.ScoutType.Event or Sys.ScoutType.Decision
            && Screen.Way is Consume.DiamondSingle or Consume.DiamondContinuous or Consume.FreeContinuous && SysUser.TutorialClear;
        m_one.Object.Active = m_ten.Object.Active = m_purse.Active = again;
        if (!again) return;
        // Stays outside OfferBoth because the shift is relative: a second run would move OK by
        // another 374.
        dialog.button.m_buttons[0].Object.Place += new Vector3(OkAside, 0, 0);
        OfferBoth();

        // Also handed to Confirm as a callback, so it must be repeatable; each run reads the
        // prices anew and replaces the tickets' handlers.
        void OfferBoth()
        {
            Offer(m_one, Consume.DiamondSingle);
            // Both calls write the same purse, so where both have a price, the one for m_ten
            // remains on show.
            Offer(m_ten, Consume.DiamondContinuous);
        }

        void Offer(ScoutItemButton ticket, Consume way)
        {
            if (ScoutPrice.Of(Screen.ScoutRow, way) is not { } price) return;
            m_currency.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(price.Item), Tag);
            m_owned.Text = $"{price.Owned:#,0}";
            ticket.Show(null, price, Tag);
            // Pearls can be had; posies come from friends.
            ticket.SetGreyedOut(price is { IsShort: true, IsPearls: false });
            ticket.SetDelegate(_ =>
            {
                if (price.IsPearls) ScoutManager.Confirm(Screen.ScoutRow, way, 0, Tag, Draw, OfferBoth);
                else Draw();
            });

            void Draw() => dialog.Out(_ => Screen.Again(way));
        }
    }
}
