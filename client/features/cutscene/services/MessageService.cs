using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>The speaker: a figure by its slot, or another object.</summary>
public enum FMessageOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }
public enum FMessageType { Ballon_Default, Ballon_Inner, Ballon_Shout, Ballon_Angry }

/// <summary>How a balloon comes and goes: the names of its first and its last animator state.</summary>
public enum FMessageAction { On_Off, On_Out, In_Off, In_Out }

/// <summary>What a balloon says, and where.</summary>
[Authored]
public sealed class FMessageData
{
    public FMessageOwner m_target;
    [System.Text.Json.Serialization.JsonIgnore] public SceneObject? m_otherObj;
    public string m_otherPath = "";
    public int m_messageId, m_fontSize = 24;
    public FMessageType m_type;

    /// <summary>The balloon's place, relative to the speaker's feet.</summary>
    public Vector2 m_localPos = new(0, 240);
    public float m_rotateZ;

    /// <summary>Whether the whole balloon is upside down, and whether its text is.</summary>
    public bool m_reverseAll, m_reverseText;
    public FMessageAction m_action;
}

/// <summary>Hangs balloons over those who speak, and keeps them there while the speakers move.</summary>
public abstract class MessageService(Tag tagName) : LendingService(tagName)
{
    const int UsualFontSize = 32;

    /// <summary>
    /// The space that balloons leave at the sides of the window, at its upper edge, where the bars are, and between one
    /// another.
    /// </summary>
    const float SideMargin = 8, TopMargin = 88, Gap = 6;

    /// <summary>The distances from a figure's nose to its brows and to an ear.</summary>
    const float BrowDistance = 70, EarDistance = 100;

    /// <summary>
    /// How far a head must be from where it is when the figure stands: for the balloon to begin to follow the head, and
    /// to follow it altogether.
    /// </summary>
    const float MinHeadShift = 40, FullHeadShift = 120;

    /// <summary>
    /// A face over the speaker's that is narrower than this share of it belongs to a figure that sits on the speaker's
    /// head.
    /// </summary>
    const float RiderFaceShare = 0.6f;

    /// <summary>The furthest that a balloon moves away to leave the faces of other figures free.</summary>
    const float MaxMoveDistance = 205;

    /// <summary>A balloon changes sides only for a place that is nearer by this.</summary>
    const float MinSideGain = 40;

    /// <summary>
    /// How many times larger balloons are in upright windows, which have fewer pixels from side to side.
    /// </summary>
    const float UprightScale = 1.45f;

    /// <param name="Height">The height above the speaker's feet at which the balloon was ordered.</param>
    sealed record ReelMessageMonitorObject(SceneObject charactorObj, BalloonScript messageObj, float Height)
    {
        public readonly SceneObject? Figure = charactorObj.Get<CharactorSdScript>()?.ctrlAngleObj;
        public readonly Puppet? Puppet = charactorObj.FindFirst<Puppet>();
        public Area Paper, Face;

        /// <summary>The scale at which the speaker's head is seen.</summary>
        public float HeadScale;

        /// <summary>Whether another figure sits on the speaker's head.</summary>
        public bool HasRider;

        /// <summary>
        /// The faces of all other figures on the stage, and its signs, until the balloon has found its place.
        /// </summary>
        public readonly List<Area> Obstacles = [];
    }

    readonly RowTable<string, ReelMessageInfoScriptableData> m_messageInfo = new(static row => row.messageType);
    readonly RowTable<int, ReelMessageDataScriptableData> m_messageData = new(static row => row.messageId);
    readonly List<ReelMessageMonitorObject> m_monitorList = [];
    IReadOnlyList<SceneObject?> m_charaObjs = [];
    SceneObject? m_linkBaloonObj;

    /// <summary>The labels on the stage, which balloons leave free if they can.</summary>
    internal ShowLabelService? Signs { get; set; }

    public void SetCharaObjes(IReadOnlyList<SceneObject?> objects) => m_charaObjs = objects;

    /// <summary>Sets the object to which all balloons are attached; by default this one.</summary>
    public void SetLinkBalloon(SceneObject link) => m_linkBaloonObj = link;

    public void AddDataFromAsset(ICutsceneRows<ReelMessageDataScriptableData>? rows, Tag? tagName = null) =>
        m_messageData.Add(rows, tagName, ref m_tagName);
    public void AddDataFromPath<T>(string path, Tag tagName)
        where T : class, ICutsceneRows<ReelMessageDataScriptableData> =>
            AddDataFromAsset(AppResourceManager.Load<T>(path, tagName), tagName);

    /// <summary>Replaces all texts, since each scene counts its own from 1.</summary>
    public void SetDataFromPath<T>(string path, Tag tagName)
        where T : class, ICutsceneRows<ReelMessageDataScriptableData>
    {
        m_messageData.Clear();
        AddDataFromPath<T>(path, tagName);
    }

    public void AddInfoFromAsset(ICutsceneRows<ReelMessageInfoScriptableData>? rows, Tag? tagName = null) =>
        m_messageInfo.Add(rows, tagName, ref m_tagName);
    public void AddInfoFromPath<T>(string path, Tag tagName)
        where T : class, ICutsceneRows<ReelMessageInfoScriptableData> =>
            AddInfoFromAsset(AppResourceManager.Load<T>(path, tagName), tagName);

    /// <summary>Hangs a balloon over the speaker and returns it; null when there is no such speaker.</summary>
    public BalloonScript? GetScript(FMessageData order)
    {
        var speaker = order.m_target == FMessageOwner.Other
            ? order.m_otherObj
            : m_charaObjs.ElementAtOrDefault((int)order.m_target);
        if (!speaker.IsLive() || m_messageInfo[order.m_type.ToString()] is not { filePath.Length: > 0 } info
            || GetOrTakeBack<BalloonScript>(LendObject(info.filePath)) is not { } script) return null;
        script.Object.PutUnder(m_linkBaloonObj.LiveOrNull() ?? Object, Keep.Nothing);
        script.Object.Scale = WindowFit.IsUpright
            ? speaker.Scale * new Vector3(UprightScale, UprightScale, 1)
            : speaker.Scale;
        var monitor = new ReelMessageMonitorObject(speaker, script, order.m_localPos.Y);
        m_monitorList.Add(monitor);
        script.Write(getSerif(order.m_messageId), order.m_fontSize < 1 ? UsualFontSize : order.m_fontSize, order);
        MoveToSpeaker(monitor);
        foreach (var other in m_charaObjs)
            if (other != speaker && other.LiveOrNull() is { ActiveInScene: true } figure
                && figure.FindFirst<Puppet>() is { } puppet)
                monitor.Obstacles.Add(FindFaceArea(puppet, monitor, script.Object.Parent!));
        int faceCount = monitor.Obstacles.Count;
        foreach (var sign in Signs?.Signs ?? [])
            monitor.Obstacles.Add(FindSignArea(sign, monitor, script.Object.Parent!));
        PlaceBalloon(m_monitorList.Count - 1);
        monitor.HasRider = monitor.Obstacles.Take(faceCount)
            .Any(other => IsOver(other, monitor.Face) && other.Width < RiderFaceShare * monitor.Face.Width);
        monitor.Obstacles.Clear();
        return script;
    }

    public override void Remove(SceneObject? balloon)
    {
        int index = m_monitorList.FindIndex(monitor => monitor.messageObj.Object == balloon);
        if (index >= 0) m_monitorList.RemoveAt(index);
        base.Remove(balloon);
    }

    public override void Dispose()
    {
        m_messageInfo.Clear();
        m_messageData.Clear();
        m_monitorList.Clear();
        base.Dispose();
    }

    internal Appearance? Show(FMessageData order) =>
        GetScript(order) is { } balloon
            ? Appearance.Of(this, balloon.ctrlBalloonAnimator, balloon.Object, order.m_action)
            : null;

    protected override void AfterTick(float step)
    {
        for (int i = 0; i < m_monitorList.Count; i++)
        {
            MoveToSpeaker(m_monitorList[i]);
            PlaceBalloon(i);
        }
    }

    /// <summary>
    /// Whether a balloon of this figure is shown now; for null, one of a voice that belongs to no figure.
    /// </summary>
    public bool IsSpeaking(SceneObject? figure)
    {
        for (int i = 0; i < m_monitorList.Count; i++)
            if (figure == null ? m_monitorList[i].Figure == null : m_monitorList[i].charactorObj == figure) return true;
        return false;
    }

    string getSerif(int messageId) => m_messageData[messageId]?.message ?? "";

    /// <summary>
    /// Keeps a balloon in the window, off its speaker's face and off older balloons: above these or, where there is no
    /// room, beside them. When a balloon appears, it also avoids the faces of other figures.
    /// </summary>
    void PlaceBalloon(int index)
    {
        var (monitor, script) = (m_monitorList[index], m_monitorList[index].messageObj);
        if (!script.IsLive() || script.Object is not { Parent: { } layer, Scale.Y: > 0 } balloon
            || Camera.FindForLayer(balloon.Layer) is not { } camera)
            return;
        float size = balloon.Scale.Y;
        Vector3 lowerLeft = layer.FromScenePoint(camera.ViewportToScene(default)),
            upperRight = layer.FromScenePoint(camera.ViewportToScene(new(1, 1, 0)));
        var (paperArea, balloonPlace) = (script.Paper, new Vector2(balloon.Position.X, balloon.Position.Y));
        if (monitor.Puppet.IsLive())
        {
            monitor.Face = FindFaceArea(monitor.Puppet, monitor, layer);
            Vector2 neck = ProjectPointAbove(monitor.Puppet.Head, 0, monitor, layer),
                nose = ProjectPointAbove(monitor.Puppet.Head, FigureMeasures.NoseHeight, monitor, layer);
            monitor.HeadScale = Vector2.Distance(nose, neck) / FigureMeasures.NoseHeight;
        }
        else monitor.Face = default;
        var window = new Area(lowerLeft.X + SideMargin, lowerLeft.Y, upperRight.X - lowerLeft.X - 2 * SideMargin,
            upperRight.Y - TopMargin - lowerLeft.Y);
        Vector2 orderedPlace = new(balloonPlace.X + paperArea.X * size, balloonPlace.Y + paperArea.Y * size),
            paperSize = new(paperArea.Width * size, paperArea.Height * size),
            usualPlace = ClampToWindow(window, orderedPlace + GetHeadOffset(monitor, layer, size), paperSize);
        var place = ClampToWindow(window, usualPlace + script.PaperOffset, paperSize);
        if (IsTaken(place, paperSize, index)) place = FindFreePlace(window, usualPlace, place, paperSize, index);
        script.PaperOffset = place - usualPlace;
        monitor.Paper = new(place.X, place.Y, paperSize.X, paperSize.Y);
        float headHeight = monitor.HasRider ? EarDistance : FigureMeasures.HairHeight - FigureMeasures.NoseHeight;
        script.Hang((place - orderedPlace) / size,
            monitor.Face.Width > 0 ? (monitor.Face.Centre - balloonPlace) / size : null,
            new Vector2(EarDistance, headHeight) * (monitor.HeadScale / size));
    }

    /// <summary>
    /// The way from where a balloon was ordered to the speaker's head. The head is elsewhere when the view comes
    /// nearer, or when the speaker lies or flies.
    /// </summary>
    static Vector2 GetHeadOffset(ReelMessageMonitorObject monitor, SceneObject layer, float size)
    {
        if (!monitor.Figure.IsLive()) return default;
        var feet = monitor.messageObj.Object.Position;
        Vector2 standing = ProjectPointAbove(monitor.Figure, FigureMeasures.Height, monitor, layer),
            ordered = new(standing.X, feet.Y + monitor.Height * size);
        // A larger balloon hangs no higher.
        float high = feet.Y + monitor.Height * size / (WindowFit.IsUpright ? UprightScale : 1);
        var up = new Vector2(0, Math.Max(standing.Y, high) - ordered.Y);
        // A figure that only bows is up again before the balloon could follow.
        if (monitor.Puppet is not { IsPlayingOnce: false } puppet || !puppet.IsLive()) return up;
        var head = ProjectPointAbove(puppet.Head, FigureMeasures.HairHeight, monitor, layer);
        float distance = Vector2.Distance(head, standing) * FigureMeasures.Height / Math.Max(1, standing.Y - feet.Y),
            share = Math.Clamp((distance - MinHeadShift) / (FullHeadShift - MinHeadShift), 0, 1);
        return Vector2.Lerp(up, head - ordered, share * share * (3 - 2 * share));
    }

    /// <summary>The area of a figure's face. When the figure lies, its ears are above and below the nose.</summary>
    static Area FindFaceArea(Puppet puppet, ReelMessageMonitorObject monitor, SceneObject layer)
    {
        Vector2 nose = ProjectPointAbove(puppet.Head, FigureMeasures.NoseHeight, monitor, layer),
            up = Vector2.Abs(nose - ProjectPointAbove(puppet.Head, 0, monitor, layer)) / FigureMeasures.NoseHeight,
            half = new(EarDistance * up.Y + BrowDistance * up.X, BrowDistance * up.Y + EarDistance * up.X);
        return Area.FromEdges(nose.X - half.X, nose.Y - half.Y, nose.X + half.X, nose.Y + half.Y);
    }

    static Area FindSignArea(Widget sign, ReelMessageMonitorObject monitor, SceneObject layer)
    {
        Vector2 middle = ProjectPointAbove(sign.Object, 0, monitor, layer),
            half = new Vector2(sign.Width / sign.Height, 1)
                * Vector2.Distance(ProjectPointAbove(sign.Object, sign.Height / 2, monitor, layer), middle);
        return Area.FromEdges(middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y);
    }

    /// <summary>
    /// Converts a point at this height above an object's foot from the stage to the layer of the balloons.
    /// </summary>
    static Vector2 ProjectPointAbove(SceneObject thing, float height, ReelMessageMonitorObject monitor,
        SceneObject layer)
    {
        var there = layer.FromScenePoint(ProjectToBalloons(thing.ToScenePoint(new(0, height, 0)), monitor.charactorObj,
            monitor.messageObj.Object));
        return new(there.X, there.Y);
    }

    static Vector2 ClampToWindow(Area window, Vector2 place, Vector2 paperSize) =>
        new(Math.Clamp(place.X, window.X, Math.Max(window.X, window.X + window.Width - paperSize.X)),
            Math.Min(place.Y, window.Top - paperSize.Y));

    /// <summary>
    /// One of the areas that a balloon avoids: the older balloons, then its speaker's face, then other faces and signs.
    /// </summary>
    Area GetObstacle(int number, int index) =>
        number < index
            ? m_monitorList[number].Paper
            : number == index ? m_monitorList[index].Face
            : m_monitorList[index].Obstacles[number - index - 1];

    /// <param name="checksSpeaker">Whether the place also counts as taken when the words would seem to come from
    /// another face over the speaker's.</param>
    bool IsTaken(Vector2 place, Vector2 paperSize, int index, bool checksSpeaker = true)
    {
        for (int i = 0; i <= index + m_monitorList[index].Obstacles.Count; i++)
        {
            var other = GetObstacle(i, index);
            if (other.Width > 0 && place.X < other.Right + Gap - 1 && other.X < place.X + paperSize.X + Gap - 1
                && place.Y < other.Top + Gap - 1 && other.Y < place.Y + paperSize.Y + Gap - 1
                || checksSpeaker && i > index && IsBetween(other, place, paperSize, m_monitorList[index].Face))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Whether another face is between the speaker's face and the paper above it, so that the words would seem to come
    /// from that one.
    /// </summary>
    static bool IsBetween(Area other, Vector2 place, Vector2 paper, Area face) =>
        IsOver(other, face) && other.Top < place.Y && place.X < other.Right && other.X < place.X + paper.X;

    static bool IsOver(Area other, Area face) =>
        face.Width > 0 && other.Y > face.Y && other.X < face.Centre.X && face.Centre.X < other.Right;

    /// <summary>
    /// The nearest free place around the obstacles, preferably towards the middle of the window; the usual place when
    /// there is none.
    /// </summary>
    /// <param name="currentPlace">The place where the balloon has hung until now.</param>
    Vector2 FindFreePlace(Area window, Vector2 usualPlace, Vector2 currentPlace, Vector2 paperSize, int index,
        bool checksSpeaker = true)
    {
        var others = m_monitorList[index].Obstacles;
        var (best, leastDistance) = (usualPlace, others.Count > 0 ? MaxMoveDistance : float.MaxValue);
        for (int i = 0; i <= index + others.Count; i++)
        {
            var other = GetObstacle(i, index);
            if (other.Width == 0) continue;
            float inner = other.X - Gap - paperSize.X, outer = other.Right + Gap;
            if (other.Centre.X < window.Centre.X) (inner, outer) = (outer, inner);
            foreach (var place in (ReadOnlySpan<Vector2>)[new(usualPlace.X, other.Top + Gap), new(inner, usualPlace.Y),
                new(outer, usualPlace.Y), new(inner, other.Y), new(outer, other.Y)])
            {
                float distance = Vector2.Distance(place, usualPlace)
                    - (Vector2.Distance(place, currentPlace) < MinSideGain ? MinSideGain : 0);
                if (distance > leastDistance - 1 || ClampToWindow(window, place, paperSize) != place
                    || IsTaken(place, paperSize, index, checksSpeaker)) continue;
                (best, leastDistance) = (place, distance);
            }
        }
        if (best != usualPlace || others.Count == 0) return best;
        // Without a free place the words may seem to come from another face. When that doesn't help either, the balloon
        // may hide faces and signs.
        if (!checksSpeaker) others.Clear();
        return IsTaken(usualPlace, paperSize, index, checksSpeaker: false)
            ? FindFreePlace(window, usualPlace, currentPlace, paperSize, index, checksSpeaker: false)
            : usualPlace;
    }

    static void MoveToSpeaker(ReelMessageMonitorObject monitor)
    {
        var (speaker, balloon) = (monitor.charactorObj, monitor.messageObj.Object);
        if (speaker.IsLive() && balloon.IsLive())
            balloon.ScenePosition = ProjectToBalloons(speaker.ScenePosition, speaker, balloon);
    }

    /// <summary>Converts a point from the stage, which has depth, to the flat layer of the balloons.</summary>
    static Vector3 ProjectToBalloons(Vector3 there, SceneObject speaker, SceneObject balloon)
    {
        if (speaker.Layer != balloon.Layer && Camera.FindForLayer(speaker.Layer) is { } stage
            && Camera.FindForLayer(balloon.Layer) is { } flat)
            there = flat.ViewportToScene(stage.SceneToViewport(there) with
            {
                Z = balloon.ScenePosition.Z - flat.Object.ScenePosition.Z
            });
        return there with { Z = balloon.ScenePosition.Z };
    }
}

public sealed class ReelMessageManager() : MessageService(new("Reel"));
public sealed class TimelineMessageManager() : MessageService(new("Timeline"));
