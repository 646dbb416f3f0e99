/*
 * Fills the rows of the story lists and the contents of two dialogs. InsideCallBack takes an index
 * into the current lists of StorySelectMain, or a troupe's position, and sets the row's parts
 * anew, so a row can be filled again for another index. Taps go through StoryRows.Touch back to
 * StorySelectMain. DialogContMStoryOpen waits for Init to be called, while StorySoFar fills itself
 * when it is made.
 */
using Quorel.Ui.List;

namespace Quorel.Features.Story;

/// <summary>An act or an event.</summary>
public sealed class StoryVolumeCard : CommonCamScrollViewItem
{
    [Authored] Picture m_picture = null!;
    [Authored] Label m_title = null!, m_read = null!, m_new = null!;
    [Authored] Sprite m_fill = null!;
    [Authored] SceneObject m_locked = null!, m_progress = null!;
    [Authored] TouchArea m_sheet = null!;

    public override void InsideCallBack(int index)
    {
        var volume = StorySelectMain.Instance.Volumes[index];
        m_picture.Texture = AppResourceManager.Load<Texture>(volume.Picture, AppSceneStory.TagName);
        m_title.Text = volume.Title;
        int read = volume.Episodes.Count(static one => one.Read), all = volume.Episodes.Length;
        m_read.Text = $"{read}/{all}";
        // With 3 of 12 read the bar is filled to 0.25; a volume without episodes gets 0 instead of
        // a division by zero.
        m_fill.Filled = all == 0 ? 0 : (float)read / all;
        m_locked.Active = !volume.Open;
        m_progress.Active = volume.Open;
        // The badge is the label's parent, so switching it off hides the number too. A locked
        // volume has no badge.
        m_new.Object.Parent!.Active = volume is { Open: true, New: > 0 };
        m_new.Text = volume.New.ToString();
        // The handler keeps this volume, not the index, so a tap still means the picture shown
        // even if Volumes has been replaced.
        StoryRows.Touch(m_sheet, () => StorySelectMain.Instance.Choose(volume));
    }

    public override void OutsideCallBack(int index) { }
}

/// <summary>A troupe and its people; the last one has the choruses instead.</summary>
public sealed class StoryTroupeRow : CommonCamScrollViewItem
{
    /// <summary>
    /// Rows 1 to 4 are troupes and row 5 holds the choruses. The badge stops at 99, so 120 new
    /// episodes show as 99.
    /// </summary>
    const int ChorusRow = 5, MostNew = 99;

    [Authored] Label m_title = null!;
    [Authored] SceneObject[] m_persons = [];

    public override void InsideCallBack(int index)
    {
        int team = index + 1;
        bool chorus = team == ChorusRow, mini = StorySelectMain.Instance.IsMini;
        m_title.Text = StorySelectMain.TroupeName(team);
        int[] ids = chorus ? StoryShelf.Choruses : StoryShelf.Troupe(team);
        for (int i = 0; i < m_persons.Length; i++)
        {
            var one = m_persons[i];
            // The row has a fixed number of places; those beyond the ids are hidden and skipped,
            // because reading ids there would fail.
            one.Active = i < ids.Length;
            if (i >= ids.Length) continue;
            // Declared inside the loop, so each tap handler keeps its own id.
            int id = ids[i];
            one.First<Picture>()!.Texture = AppResourceManager.Load<Texture>(StoryShelf.PictureOf(id, chorus), AppSceneStory.TagName);
            // For a chorus the id is a troupe's number, and the new episodes of its people are
            // added up; for an actor it is the person alone. Lessons' stories count as 0, which
            // hides the badge.
            int count = mini ? 0 : (chorus ? StoryShelf.Troupe(id) : [id]).Sum(static person => StoryShelf.Backstage(person).Count(static entry => entry.IsNew));
            var badge = one.Child("New")!;
            badge.Active = count > 0;
            badge.First<Label>()!.Text = Math.Min(count, MostNew).ToString();
            StoryRows.Touch(one.First<TouchArea>()!, () => StorySelectMain.Instance.ShowEpisodes(mini ? StoryPage.MiniOf : StoryPage.BackstageOf, id, chorus));
        }
    }

    public override void OutsideCallBack(int index) { }
}

/// <summary>An episode. Two cards at most show who is in it.</summary>
public sealed class StoryEpisodeRow : CommonCamScrollViewItem
{
    [Authored] Sprite m_row = null!;
    [Authored] Label m_number = null!, m_title = null!;
    [Authored] SceneObject m_new = null!, m_locked = null!, m_arrow = null!;
    [Authored] Picture[] m_cards = [];
    [Authored] CommonButton m_sample = null!;
    /// <summary>
    /// The entry shown at present. The sample button gets its handler once and reads this field
    /// when pressed, so each fill has to set it.
    /// </summary>
    StoryEntry? m_entry;

    protected override void Made() => m_sample.SetDelegate(_ => StorySelectMain.Instance.ChooseSample(m_entry!));

    public override void InsideCallBack(int index)
    {
        var entry = m_entry = StorySelectMain.Instance.Episodes[index];
        m_row.Name = entry.Open ? "Row_0" : "Row_Grey";
        (m_number.Text, m_title.Text) = (entry.Number, entry.Title);
        m_new.Active = entry.IsNew;
        // An episode with a sample isn't open, yet it shows the sample button in place of the
        // lock.
        m_locked.Active = !entry.Open && !entry.Sample;
        m_arrow.Active = entry.Open;
        m_sample.Object.Active = entry.Sample;
        for (int i = 0; i < m_cards.Length; i++)
        {
            // The parent is switched, so that an unused card's surroundings vanish with its
            // picture.
            m_cards[i].Object.Parent!.Active = i < entry.Cards.Length;
            if (i < entry.Cards.Length) m_cards[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(entry.Cards[i]), AppSceneStory.TagName);
        }
        StoryRows.Touch(m_row.Object.Get<TouchArea>()!, () => StorySelectMain.Instance.Choose(entry));
    }

    public override void OutsideCallBack(int index) { }
}

static class StoryRows
{
    /// <summary>
    /// The action is assigned and the sound added, in this order. Assigning drops the handlers of
    /// an earlier fill; if the action were added instead, a refilled row would also run its old
    /// ones.
    /// </summary>
    public static void Touch(TouchArea area, Action action)
    {
        var touch = TouchEvents.Of(area);
        touch.Click = _ => action();
        touch.Click += AppClickSoundHelper.Get(area.Object, AppSound.BasicSeCue.Click).OnClickSound;
    }
}

/// <summary>How much story experience an episode still takes.</summary>
public sealed class DialogContMStoryOpen : Component
{
    [Authored] Sprite m_guage = null!;
    [Authored] Label m_labelExpNum = null!, m_labelText = null!;

    public void Init(string labelText, long currentExp, long needExp)
    {
        // 30 of 120 fills a quarter. Having more than needed stays at 1, and a need of 0 or less
        // counts as full, which also avoids dividing by zero.
        m_guage.Filled = needExp <= 0 ? 1 : Math.Clamp((float)currentExp / needExp, 0, 1);
        (m_labelExpNum.Text, m_labelText.Text) = ($"{currentExp}/{needExp}", labelText);
    }
}

/// <summary>The acts that the player has seen, from left to right.</summary>
public sealed class StorySoFar : Component
{
    [Authored] SceneObject[] m_acts = [];

    protected override void Made()
    {
        var acts = StoryShelf.Acts();
        for (int i = 0; i < m_acts.Length; i++)
        {
            // The first test guards the second: there can be more places than acts. Such places,
            // like locked acts, show a question mark and no picture.
            bool open = i < acts.Length && acts[i].Open;
            m_acts[i].First<Picture>()!.Texture = open ? AppResourceManager.Load<Texture>(acts[i].Picture, AppSceneStory.TagName) : null;
            m_acts[i].First<Label>()!.Text = open ? acts[i].Title : "?";
        }
    }
}
