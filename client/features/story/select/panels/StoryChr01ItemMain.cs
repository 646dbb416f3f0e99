namespace Quorel.Features.Story.Select.Panels;

/// <summary>A troupe, with a button for each of its people.</summary>
public abstract class StoryChr01ItemMain : Component
{
    /// <summary>The button of an actor or a chorus.</summary>
    [Authored]
    public sealed class Button
    {
        /// <summary>The mark with the number of new episodes.</summary>
        [Authored]
        public sealed class CtrlPop
        {
            public SceneObject m_gameObject = null!;
            public Label m_label = null!;
        }

        [Authored]
        public sealed class CtrlButton
        {
            public TouchArea m_collider = null!;
            public Picture m_texture = null!;
            public Sprite m_frame = null!, m_plate = null!;
            public Label m_name = null!;

            public void SetDelegate(Action? action) =>
                AppClickSoundEventClick.Get(m_collider.Object).Click += _ => action?.Invoke();
        }

        public CtrlPop m_pop = null!;
        public CtrlButton m_button = null!;
    }

    /// <summary>The height of the row, where the window has no room for more.</summary>
    public const float MinHeight = 178;
    public const int MaxPeople = 6;

    /// <summary>The distance between two buttons, for five people and for six.</summary>
    const float WideCellWidth = 214, NarrowCellWidth = 178;

    /// <summary>The size of a portrait's frame in the lowest row.</summary>
    const float FrameWidth = 168, FrameHeight = 122;

    /// <summary>How much smaller than its frame a portrait is.</summary>
    const float FrameMargin = 12;

    /// <summary>The scale of a portrait's name and mark in rows that are higher than needed.</summary>
    const float LargeScale = 1.4f;

    /// <summary>The height of the plate with the name.</summary>
    const float NameHeight = 24;

    /// <summary>How much narrower than its plate a name must be.</summary>
    const float NameMargin = 12;

    /// <summary>The space between two rows, and between two portraits.</summary>
    const float RowGap = 6, PortraitGap = 8;

    /// <summary>How far inside the upper right corner of its frame a mark stands.</summary>
    static readonly Vector2 s_markInset = new(10, 9);

    [Authored] protected WidgetColorContainer m_titleColorContainer = null!;
    [Authored] protected Label m_labelTitle = null!;
    [Authored] public Button[] m_chrButton = [];
    [Authored] Grid m_places = null!;
    [Authored] Sprite m_row = null!;
    [Authored] SceneObject m_head = null!;

    /// <param name="ids">The numbers of the actors, or of the troupes whose choruses are shown.</param>
    /// <param name="countNew">Counts the new episodes of an actor or a chorus.</param>
    protected void Show(int troupeId, IReadOnlyList<int> ids, Func<int, Texture?> pictureOf, Func<int, string> nameOf,
        Func<int, int> countNew, Action<int> onChosen)
    {
        m_labelTitle.Text = AppSceneStory.Instance!.teamInfo.GetValueOrDefault(troupeId)?.teamName ?? "";
        m_titleColorContainer.ApplyColor(troupeId - 1);
        for (int i = 0; i < m_chrButton.Length; i++)
        {
            var pop = m_chrButton[i].m_pop;
            var button = m_chrButton[i].m_button;
            button.m_collider.Object.Active = i < ids.Count;
            if (i >= ids.Count) continue;
            int id = ids[i];
            button.m_texture.Texture = pictureOf(id);
            button.m_name.Text = nameOf(id);
            StoryRows.ShowNumber(pop.m_gameObject, pop.m_label, countNew(id));
            button.SetDelegate(() => onChosen(id));
        }
        // In a row of five people each button has more room than in a row of six.
        m_places.CellWidth = ids.Count < m_chrButton.Length ? WideCellWidth : NarrowCellWidth;
        m_places.Arrange();
    }

    /// <summary>
    /// Sets the height of the row. In a row that is higher than needed, the portraits are as high as the row.
    /// </summary>
    public void SetHeight(float height)
    {
        Object.Get<Widget>()!.Height = height;
        m_row.Height = height - RowGap;
        m_head.Position = new(0, height / 2, 0);
        bool hasExtraHeight = height > MinHeight;
        float scale = hasExtraHeight ? LargeScale : 1;
        float width = hasExtraHeight ? m_places.CellWidth - PortraitGap : FrameWidth;
        float addedHeight = height - MinHeight;
        float frameHeight = FrameHeight + addedHeight;
        foreach (var button in m_chrButton)
        {
            var frame = button.m_button.m_frame;
            var picture = button.m_button.m_texture;
            frame.Width = width;
            frame.Height = frameHeight;
            picture.Width = width - FrameMargin;
            picture.Height = frameHeight - FrameMargin;
            var touchArea = button.m_button.m_collider;
            touchArea.Extent = touchArea.Extent with { X = width, Y = frameHeight };
            var newMark = button.m_pop.m_gameObject;
            newMark.Position = new(width / 2 - s_markInset.X, frameHeight / 2 - s_markInset.Y, 0);
            newMark.Scale = new(scale, scale, 1);
            var plate = button.m_button.m_plate;
            plate.Object.Scale = new(scale, scale, 1);
            float plateHeight = NameHeight * scale;
            float plateY = (FrameMargin - frameHeight + plateHeight) / 2; // on the portrait's lower edge
            plate.Object.Position = new(0, plateY, 0);
            plate.Width = (width - FrameMargin) / scale;
            button.m_button.m_name.MostWidth = plate.Width - NameMargin;
            picture.FillWith(picture.Texture);
        }
    }
}
