/*
 * Holds the parts that a row can have and fills them in for a heading or a story. For a story,
 * InitCtrlCross and InitCtrlCamp share Init, which sets the lock, the new mark and the tap, and
 * then pass the story to the content of its kind. What a tap does is settled in Init by openFlag,
 * so if that flag changes, the row has to be initialised again.
 */
using OtherStories = Quorel.Features.Story.Select.StoryData.OtherStories;
using Words = Quorel.Text.FixedStringAppStringStory.ID;

namespace Quorel.Features.Story.Select.Panels;

/// <summary>
/// A row among cross and camp stories: a heading, a story, or a text that says that there is no story.
/// </summary>
public sealed class StoryCrossItemMain : Component
{
    [Authored]
    public sealed class CrossItemTitle
    {
        public SceneObject m_ctrlCross = null!, m_ctrlCamp = null!;

        public void InitCross() => ShowTitle(isCamp: false);
        public void InitCamp() => ShowTitle(isCamp: true);

        void ShowTitle(bool isCamp)
        {
            m_ctrlCross.Active = !isCamp;
            m_ctrlCamp.Active = isCamp;
        }
    }

    [Authored]
    public sealed class CrossItem
    {
        public StoryCrossItemCross m_ctrlCross = null!;
        public StoryCrossItemCamp m_ctrlCamp = null!;
        public SceneObject m_ctrlNew = null!, m_locked = null!;
        public TouchArea m_collider = null!;

        /// <summary>
        /// Looked up at each use, so the object with the touch area must also carry a
        /// WidgetColorContainer.
        /// </summary>
        WidgetColorContainer m_baseColorContainer => m_collider.Object.Get<WidgetColorContainer>()!;

        public void InitCtrlCross(OtherStories story, StorySelectMain.inDialogSimpleDelegate inDialogSimple)
        {
            Init(story, StoryType.Cross,
                () => inDialogSimple(St_Dialog_Title02.Text(), WhyLocked(St_Dialog_Text13, story.Cards)));
            m_ctrlCross.SetCrossItem02(story);
        }

        public void InitCtrlCamp(OtherStories story, StorySelectMain.inDialogSimpleDelegate inDialogSimple)
        {
            Init(story, StoryType.Camp,
                () => inDialogSimple(St_Dialog_Title02.Text(), WhyLocked(St_Dialog_Text17, story.Cards)));
            // This has to stand between Init, which sets the lock from openFlag, and the check of
            // HasSample, which reads whether the sample's button was made active here. With
            // openFlag false and sampleFlag true, the lock is shown and then hidden again, while a
            // tap on the row itself still tells why the story is locked.
            m_ctrlCamp.SetCampItem02(story);
            if (m_ctrlCamp.HasSample) m_locked.Active = false; // the sample can be read
        }

        void Init(OtherStories story, StoryType type, Action onLockedTap)
        {
            m_ctrlCross.Object.Active = type == StoryType.Cross;
            m_ctrlCamp.Object.Active = type == StoryType.Camp;
            setBase(story.openFlag);
            setNew(story.openFlag, story.readFlag);
            setDelegate(story.openFlag ? OpenStory : onLockedTap);

            void OpenStory() => AppSceneStory.Instance!.NextScene(type, id: 0, story.storyId, programId: null);
        }

        void setBase(bool openFlag)
        {
            m_baseColorContainer.ApplyColor(StoryRows.GetColorIndex(openFlag));
            m_locked.Active = !openFlag;
        }

        void setNew(bool openFlag, bool readFlag) => m_ctrlNew.Active = openFlag && !readFlag;
        void setDelegate(Action action) => StoryRows.SetTap(m_collider.Object, action, AppSound.BasicSeCue.Ok);

        /// <param name="text">A text whose second line is repeated for each card.</param>
        static string WhyLocked(Words text, int[] cards)
        {
            // The first line is the reason, the second a pattern for one card. For two cards the
            // result has three lines: the reason, then the pattern filled in once for each card.
            string[] lines = StoryUtil.SplitLines(SysString.GetStory(text), count: 2);
            string reason = lines[0];
            string cardLine = lines[1];
            return string.Join('\n', [reason, .. cards.Select(DescribeCard)]);

            string DescribeCard(int id) => SysString.Fill(cardLine,
                SysString.GetRarityName(SysMaster.GetCardObject(id)?.rarity ?? 1), SysString.GetCardName(id),
                SysString.GetCharaFullName(SysMaster.GetCardObject(id)?.chara_id ?? 0));
        }
    }

    // A heading, a story, or a label that says that there is none. Each template of a row has only one of these parts.
    [Authored] CrossItemTitle? m_crossItemTitle;
    [Authored] CrossItem? m_crossItem;
    [Authored] Label? m_crossItemBlank;

    public CrossItemTitle? CtrlTitle => m_crossItemTitle;
    public CrossItem? CtrlItem => m_crossItem;
    public Label? LabelBlank => m_crossItemBlank;
}
