/*
 * Runs WorldChecks.All on the project's content, which must have no faults, and then on copies of
 * it that each contain one slip, which must be named. The first test is the ground for the second:
 * a fault found in a copy can be put down to the slip only while the content itself has none. The
 * cases quote the real tables, so editing a quoted row means editing its case too.
 */
using Quorel.Content.Tool;
using Quorel.Content.World;

namespace Quorel.Tests.Content;

public sealed class WorldTests
{
    [Fact]
    public void The_written_world_has_no_faults() =>
        Assert.Empty(WorldChecks.All(ProjectFolder.Content).SelectMany(check => check.Faults()));

    /// <summary>The right text of a table, a wrong one in its place, and the fault that must be found.</summary>
    [Theory]
    [InlineData("tables/m_card", "\n2\t443\t", "\n2\tmany\t", "m_card:3 card_name_id: \"many\" is no Int32")]
    [InlineData("tables/m_card", "\n2\t443\t", "\n2\t4430\t", "m_card 2: card_name_id: no text 4430 in D_CardName")]
    [InlineData("tables/m_card", "\n2\t443\t", "\n1\t443\t", "m_card: 2 rows 1")]
    [InlineData("tables/m_item", "\n2\t862\t", "\n40\t862\t", "m_item: item_id does not ascend")]
    [InlineData("tables/m_title", "1 song 2", "1 song 99", "m_title 3 reward: no 99 in m_music")]
    [InlineData("tables/m_title", "1 song 2", "1 sing 2", "m_title:4 reward: no reward: \"1 sing 2\"")]
    [InlineData("tables/s_window", "+14d 20:00", "+14 20:00", "s_window:3 until_date: no date: \"+14 20:00\"")]
    [InlineData("tables/s_window", "m_campaign\t2\t+3d 05:00", "m_campaign\t2\t+3d",
        "s_window: campaign 2 changes at 00:00, the day at 05:00")]
    [InlineData("tables/m_mypage_banner", "screen_id=2058", "screen_id=2057",
        "m_mypage_banner 1: leads nowhere: screen_id=2057&type=scout&param=2")]
    [InlineData("tables/m_mypage_banner", "type=event&param=101", "type=event&param=109",
        "m_mypage_banner 10: leads nowhere: screen_id=41990&type=event&param=109")]
    [InlineData("tables/m_task_weekly", "\t14024\t2", "\t14024\t7", "m_task_weekly 2: nothing counts type 7")]
    [InlineData("tables/s_scout", "1\tdraw\t1\t50", "1\tdraw\t1\t49", "s_scout: draw 1: the odds are 99 in 100")]
    [InlineData("tables/info_low", "card.sales.basic_val\t", "card.sales.basic\t",
        "info_low: card.sales.basic_val is missing")]
    [InlineData("tables/s_reward", "show_first\t", "first_show\t", "s_reward: no occasion is called first_show")]
    [InlineData("tables/s_reward", "learning\t60", "learning\t50", "s_reward: learning never asks for 50")]
    [InlineData("tables/s_reward", "learning\t60\t1 pearl\n", "", "s_reward: nothing for learning 60")]
    [InlineData("tables/s_show", "301\t1\t900\t1.15\t3\t1.2", "301\t1\t900\t1.15\t3\t1.1 1.2",
        "s_show: 301 1: over has more than the three factors of great victories")]
    [InlineData("tables/m_scout", "\t4 184\t", "\t4 130\t",
        "m_scout 7: card 130 is shown and isn't among those to choose")]
    [InlineData("tables/s_scout", "4\tchoose\t\t\t4 22", "4\tchoose\t\t\t22",
        "s_scout: thing 12 brings others on each of the draws 4 7")]
    [InlineData("tables/info_low", "3=20 4=90", "3=20 4=89", "info_low: one card 424 isn't enough for a lead skill")]
    [InlineData("tables/asset_skill", "star\t1\t1\t0", "star\t1\t0\t1",
        "m_card 1: its lead skill lifts something else than its attribute")]
    [InlineData("texts/D_LinkSkill_Text", "Gus's van", "The van", "m_skill_link_special 1: it doesn't name Gus")]
    [InlineData("tables/m_item", "46\t99\t0\t\t\t0\t\t319\t6154\t2\t12", "46\t99\t0\t\t\t0\t\t319\t6154\t0\t",
        "m_item: in some weeks nothing takes thing 43, and it doesn't become another")]
    [InlineData("tables/m_task_limited", "\n6\t14212", "\n6\t14024",
        "m_task_limited 6: it reads like a mission of another play")]
    [InlineData("tables/m_exchange", "1 thing 42\t10 thing 41", "1 thing 42\t100 thing 41",
        "m_exchange 20: after 13 it makes more of what one had")]
    [InlineData("tables/m_exchange", "1074\t2\t2\t18\t0\t+14d 20:00", "1074\t2\t1\t18\t0\t+3650d",
        "m_exchange 18: it says 9999-12-31 00:00:00 and leaves 2019-12-15 20:00:00")]
    [InlineData("tables/m_player_rank", "\t7920", "\t7290",
        "m_player_rank 21: it takes less than the rank before")]
    [InlineData("tables/m_title", "5804\t3 pearl", "5804\t", "m_title: title 105 brings no reward")]
    [InlineData("tables/s_title", "shows\t10", "shows\t12", "\"Play 10 shows.\" should say \"12\"")]
    [InlineData("../texts/Present", "The latest you've unwrapped.", "The last 30 you've unwrapped.",
        "\"The last 30 you've unwrapped.\": FactChecks doesn't know where the number comes from")]
    [InlineData("../texts/Friend", "UpdateList\tShow Others", "UpdateList\tSomebody Else",
        "\"Nobody new about. Tap Show Others to look again.\": nothing is called Show Others")]
    [InlineData("texts/D_Mission", "Mission001\tFull Steam\n", "Mission001\n",
        "D_Mission 1031: Mission001 has no text yet")]
    [InlineData("tables/s_word", "moderator", "arse", "LessonMain 1482: \"rehearses\" holds the banned word \"arse\"")]
    public void A_slip_is_named(string table, string rightText, string wrongText, string fault)
    {
        var content = Directory.CreateTempSubdirectory("world").FullName;
        try
        {
            // Only these folders are copied. A check that reads from another one needs it added
            // here, or it will not find its files in the copy.
            string[] folders = ["texts", "world", "pages", "art/people", "data", "staging/digest"];
            foreach (var file in folders.SelectMany(static folder =>
                Directory.GetFiles(Path.Combine(ProjectFolder.Content, folder), "*.*", SearchOption.AllDirectories)))
            {
                var copy = Path.Combine(content, Path.GetRelativePath(ProjectFolder.Content, file));
                // File.Copy doesn't create folders, and CreateDirectory does nothing when the
                // folder is there already.
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            // Tables are named from the world folder: "tables/m_card" is world/tables/m_card.tsv,
            // while "../texts/Present" climbs out of it to texts/Present.tsv beside it.
            var path = Path.Combine(content, "world", table + ".tsv");
            var text = File.ReadAllText(path);
            // If the table no longer holds the right text, Replace would change nothing and the
            // test would fail below for want of a fault. This says at once that the case itself is
            // out of date.
            Assert.Contains(rightText, text);
            // Replace changes every occurrence, so the right text has to be narrow enough. The
            // line break in "\n2\t443\t" ties it to the start of a row, and a row numbered 12
            // isn't touched. Where the text ends in "\n", as in "learning\t60\t1 pearl\n", the
            // whole end of the row goes, which needs tables without carriage returns.
            File.WriteAllText(path, text.Replace(rightText, wrongText));

            // The message must match in full, but other faults may stand beside it, since one slip
            // can upset several checks. The fault may also lie in another table than the slip:
            // banning "arse" in s_word is reported at the text of LessonMain that has "rehearses"
            // in it.
            Assert.Contains(fault, WorldChecks.All(content).SelectMany(check => check.Faults()));
        }
        finally { Directory.Delete(content, recursive: true); }
    }
}
