using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>The speaker: a figure by its slot, or another object.</summary>
public enum FMessageOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }
public enum FMessageType { Ballon_Default, Ballon_Inner, Ballon_Shout, Ballon_Angry }

/// <summary>How a balloon comes and goes: the names of its first and its last animator state.</summary>
public enum FMessageAction { On_Off, On_Out, In_Off, In_Out }

/// <summary>What a balloon says, who says it, and how the balloon looks.</summary>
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
public abstract class MessageService(Tag tagName) : PooledObjectService(tagName)
{
    const int UsualFontSize = 32;

    /// <summary>
    /// The space that balloons leave at the sides of the window, at its upper edge, where the bars are, and between one
    /// another.
    /// </summary>
    const float SideMargin = 8, TopMargin = 88, Gap = 6;

    const float NoseToBrowDistance = 70, NoseToEarDistance = 100;

    /// <summary>
    /// How far the head of a figure that lies or flies must be from its usual place for the balloon to begin to follow
    /// the head, and to follow it all the way.
    /// </summary>
    const float MinHeadShift = 40, FullHeadShift = 120;

    /// <summary>
    /// The largest width of the face of a small figure that sits on the speaker's head, as a share of the width of the
    /// speaker's face.
    /// </summary>
    const float MaxFaceShareOnHead = 0.6f;

    /// <summary>The furthest that a balloon moves away to leave the faces of other figures free.</summary>
    const float MaxMoveDistance = 205;

    /// <summary>How much nearer a place must be for a balloon to change to the other side.</summary>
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
        public Area Plate, SpeakerFace;

        /// <summary>The scale at which the speaker's head is seen.</summary>
        public float HeadScale;

        /// <summary>Whether another figure sits on the speaker's head.</summary>
        public bool HasFigureSittingOnHead;

        /// <summary>
        /// The faces of all other figures on the stage, and its signs, until the balloon has found its place.
        /// </summary>
        public readonly List<Area> Obstacles = [];
    }

    readonly RowTable<string, ReelMessageInfoScriptableData> m_messageInfo = new(static row => row.messageType);
    readonly RowTable<int, ReelMessageDataScriptableData> m_messageData = new(static row => row.messageId);
    readonly List<ReelMessageMonitorObject> m_shownBalloons = [];
    IReadOnlyList<SceneObject?> m_charaObjs = [];
    SceneObject? m_linkBaloonObj;

    /// <summary>The labels on the stage, which balloons leave free if they can.</summary>
    internal ShowLabelService? Signs { get; set; }

    public void SetCharaObjes(IReadOnlyList<SceneObject?> objects) => m_charaObjs = objects;

    /// <summary>Sets the object to which all balloons are attached; by default the service's own object.</summary>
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
    public BalloonScript? GetScript(FMessageData balloonData)
    {
        var speaker = balloonData.m_target == FMessageOwner.Other
            ? balloonData.m_otherObj
            : m_charaObjs.ElementAtOrDefault((int)balloonData.m_target);
        if (!speaker.IsLive() || m_messageInfo[balloonData.m_type.ToString()] is not { filePath.Length: > 0 } info
            || GetOrReturnToPool<BalloonScript>(TakeFromPool(info.filePath)) is not { } script) return null;
        script.Object.PutUnder(m_linkBaloonObj.LiveOrNull() ?? Object, NewPlace.OfParent);
        script.Object.Scale = WindowFit.IsUpright
            ? speaker.Scale * new Vector3(UprightScale, UprightScale, 1)
            : speaker.Scale;
        var shownBalloon = new ReelMessageMonitorObject(speaker, script, balloonData.m_localPos.Y);
        m_shownBalloons.Add(shownBalloon);
        script.Write(getSerif(balloonData.m_messageId),
            balloonData.m_fontSize < 1 ? UsualFontSize : balloonData.m_fontSize, balloonData);
        MoveToSpeaker(shownBalloon);
        foreach (var stageObject in m_charaObjs)
            if (stageObject != speaker && stageObject.LiveOrNull() is { ActiveInScene: true } figure
                && figure.FindFirst<Puppet>() is { } puppet)
                shownBalloon.Obstacles.Add(FindFaceArea(puppet, shownBalloon, script.Object.Parent!));
        int faceCount = shownBalloon.Obstacles.Count;
        foreach (var sign in Signs?.Signs ?? [])
            shownBalloon.Obstacles.Add(FindSignArea(sign, shownBalloon, script.Object.Parent!));
        PlaceBalloon(m_shownBalloons.Count - 1);
        shownBalloon.HasFigureSittingOnHead = shownBalloon.Obstacles.Take(faceCount)
            .Any(other => IsAbove(other, shownBalloon.SpeakerFace)
                && other.Width < MaxFaceShareOnHead * shownBalloon.SpeakerFace.Width);
        shownBalloon.Obstacles.Clear();
        return script;
    }

    public override void Remove(SceneObject? balloon)
    {
        int index = m_shownBalloons.FindIndex(shownBalloon => shownBalloon.messageObj.Object == balloon);
        if (index >= 0) m_shownBalloons.RemoveAt(index);
        base.Remove(balloon);
    }

    public override void Dispose()
    {
        m_messageInfo.Clear();
        m_messageData.Clear();
        m_shownBalloons.Clear();
        base.Dispose();
    }

    internal Appearance? Show(FMessageData balloonData) =>
        GetScript(balloonData) is { } balloon
            ? Appearance.Of(this, balloon.ctrlBalloonAnimator, balloon.Object, balloonData.m_action)
            : null;

    protected override void AfterTick(float step)
    {
        for (int i = 0; i < m_shownBalloons.Count; i++)
        {
            MoveToSpeaker(m_shownBalloons[i]);
            PlaceBalloon(i);
        }
    }

    /// <summary>
    /// Whether a balloon of this figure is shown now; for null, one of a voice that belongs to no figure.
    /// </summary>
    public bool IsSpeaking(SceneObject? figure)
    {
        for (int i = 0; i < m_shownBalloons.Count; i++)
            if (figure == null ? m_shownBalloons[i].Figure == null : m_shownBalloons[i].charactorObj == figure)
                return true;
        return false;
    }

    string getSerif(int messageId) => m_messageData[messageId]?.message ?? "";

    /// <summary>
    /// Keeps a balloon in the window, off its speaker's face and off older balloons: above these or, where there is no
    /// room, beside them. When a balloon appears, it also avoids the faces of other figures.
    /// </summary>
    void PlaceBalloon(int balloonIndex)
    {
        var shownBalloon = m_shownBalloons[balloonIndex];
        var script = shownBalloon.messageObj;
        if (!script.IsLive() || script.Object is not { Parent: { } layer, Scale.Y: > 0 } balloon
            || Camera.FindForLayer(balloon.Layer) is not { } camera)
            return;
        float size = balloon.Scale.Y;
        var lowerLeft = layer.FromScenePoint(camera.ViewportToScene(default));
        var upperRight = layer.FromScenePoint(camera.ViewportToScene(new(1, 1, 0)));
        if (shownBalloon.Puppet.IsLive())
        {
            shownBalloon.SpeakerFace = FindFaceArea(shownBalloon.Puppet, shownBalloon, layer);
            var neck = ProjectPointAbove(shownBalloon.Puppet.Head, height: 0, shownBalloon, layer);
            var nose = ProjectPointAbove(shownBalloon.Puppet.Head, FigureMeasures.NoseHeight, shownBalloon, layer);
            shownBalloon.HeadScale = Vector2.Distance(nose, neck) / FigureMeasures.NoseHeight;
        }
        else shownBalloon.SpeakerFace = default;
        var window = new Area(lowerLeft.X + SideMargin, lowerLeft.Y,
            upperRight.X - lowerLeft.X - 2 * SideMargin, upperRight.Y - TopMargin - lowerLeft.Y);
        var plateArea = script.PlateArea;
        var plateSize = new Vector2(plateArea.Width * size, plateArea.Height * size);
        var balloonPlace = new Vector2(balloon.Position.X, balloon.Position.Y);
        var scriptedPlace = new Vector2(balloonPlace.X + plateArea.X * size, balloonPlace.Y + plateArea.Y * size);
        var usualPlace = ClampToWindow(window, scriptedPlace + GetHeadOffset(shownBalloon, layer, size), plateSize);
        var place = ClampToWindow(window, usualPlace + script.PlateOffset, plateSize);
        if (IsTaken(place, plateSize, balloonIndex))
            place = FindFreePlace(window, usualPlace, place, plateSize, balloonIndex);
        script.PlateOffset = place - usualPlace;
        shownBalloon.Plate = new(place.X, place.Y, plateSize.X, plateSize.Y);
        const float hairDistance = FigureMeasures.HairHeight - FigureMeasures.NoseHeight;
        float headHeight = shownBalloon.HasFigureSittingOnHead ? NoseToEarDistance : hairDistance;
        var headRadius = new Vector2(NoseToEarDistance, headHeight) * (shownBalloon.HeadScale / size);
        var speakerFace = shownBalloon.SpeakerFace;
        Vector2? face = speakerFace.Width > 0 ? (speakerFace.Centre - balloonPlace) / size : null;
        script.PlacePlate((place - scriptedPlace) / size, face, headRadius);
    }

    /// <summary>
    /// The way from where a balloon was ordered to the speaker's head. The head is elsewhere when the view comes
    /// nearer, or when the speaker lies or flies.
    /// </summary>
    static Vector2 GetHeadOffset(ReelMessageMonitorObject shownBalloon, SceneObject layer, float size)
    {
        if (!shownBalloon.Figure.IsLive()) return default;
        var feet = shownBalloon.messageObj.Object.Position;
        var standingHeadTop = ProjectPointAbove(shownBalloon.Figure, FigureMeasures.Height, shownBalloon, layer);
        var scriptedPlace = new Vector2(standingHeadTop.X, feet.Y + shownBalloon.Height * size);
        // Balloons are larger in upright windows, but hang no higher there.
        float usualY = feet.Y + shownBalloon.Height * size / (WindowFit.IsUpright ? UprightScale : 1);
        var upwardOffset = new Vector2(0, Math.Max(standingHeadTop.Y, usualY) - scriptedPlace.Y);
        // A figure that only bows is up again before the balloon could follow.
        if (shownBalloon.Puppet is not { IsPlayingOnce: false } puppet || !puppet.IsLive()) return upwardOffset;
        var headTop = ProjectPointAbove(puppet.Head, FigureMeasures.HairHeight, shownBalloon, layer);
        float standingHeight = Math.Max(1, standingHeadTop.Y - feet.Y);
        float headShift = Vector2.Distance(headTop, standingHeadTop) * FigureMeasures.Height / standingHeight;
        float share = Math.Clamp((headShift - MinHeadShift) / (FullHeadShift - MinHeadShift), 0, 1);
        float smoothShare = share * share * (3 - 2 * share);
        return Vector2.Lerp(upwardOffset, headTop - scriptedPlace, smoothShare);
    }

    /// <summary>The area of a figure's face. When the figure lies, its ears are above and below the nose.</summary>
    static Area FindFaceArea(Puppet puppet, ReelMessageMonitorObject shownBalloon, SceneObject layer)
    {
        var nose = ProjectPointAbove(puppet.Head, FigureMeasures.NoseHeight, shownBalloon, layer);
        var neck = ProjectPointAbove(puppet.Head, height: 0, shownBalloon, layer);
        var headDirection = Vector2.Abs(nose - neck) / FigureMeasures.NoseHeight;
        float halfWidth = NoseToEarDistance * headDirection.Y + NoseToBrowDistance * headDirection.X;
        float halfHeight = NoseToBrowDistance * headDirection.Y + NoseToEarDistance * headDirection.X;
        return AreaAround(nose, halfWidth, halfHeight);
    }

    static Area FindSignArea(Widget sign, ReelMessageMonitorObject shownBalloon, SceneObject layer)
    {
        var middle = ProjectPointAbove(sign.Object, height: 0, shownBalloon, layer);
        var upperEdge = ProjectPointAbove(sign.Object, sign.Height / 2, shownBalloon, layer);
        float halfHeight = Vector2.Distance(upperEdge, middle);
        return AreaAround(middle, sign.Width / sign.Height * halfHeight, halfHeight);
    }

    static Area AreaAround(Vector2 middle, float halfWidth, float halfHeight) =>
        Area.FromEdges(middle.X - halfWidth, middle.Y - halfHeight, middle.X + halfWidth, middle.Y + halfHeight);

    /// <summary>
    /// Converts a point at this height above an object's foot from the stage to the layer of the balloons.
    /// </summary>
    static Vector2 ProjectPointAbove(SceneObject thing, float height,
        ReelMessageMonitorObject shownBalloon, SceneObject layer)
    {
        var stagePoint = thing.ToScenePoint(new(0, height, 0));
        var balloonPoint = ProjectToBalloons(stagePoint, shownBalloon.charactorObj, shownBalloon.messageObj.Object);
        var layerPoint = layer.FromScenePoint(balloonPoint);
        return new(layerPoint.X, layerPoint.Y);
    }

    static Vector2 ClampToWindow(Area window, Vector2 place, Vector2 plateSize) =>
        new(Math.Clamp(place.X, window.X, Math.Max(window.X, window.X + window.Width - plateSize.X)),
            Math.Min(place.Y, window.Top - plateSize.Y));

    /// <summary>
    /// One of the areas that a balloon avoids: the older balloons, then its speaker's face, then other faces and signs.
    /// </summary>
    Area GetObstacle(int obstacleIndex, int balloonIndex)
    {
        if (obstacleIndex < balloonIndex) return m_shownBalloons[obstacleIndex].Plate;
        var shownBalloon = m_shownBalloons[balloonIndex];
        return obstacleIndex == balloonIndex
            ? shownBalloon.SpeakerFace
            : shownBalloon.Obstacles[obstacleIndex - balloonIndex - 1];
    }

    /// <summary>The number of all areas that a balloon avoids.</summary>
    int CountObstacles(int balloonIndex)
    {
        const int speakerFaceCount = 1;
        return balloonIndex + speakerFaceCount + m_shownBalloons[balloonIndex].Obstacles.Count;
    }

    /// <param name="avoidsOtherSpeakers">Whether the place also counts as taken when the words would seem to come from
    /// another face over the speaker's.</param>
    bool IsTaken(Vector2 place, Vector2 plateSize, int balloonIndex, bool avoidsOtherSpeakers = true)
    {
        for (int i = 0; i < CountObstacles(balloonIndex); i++)
        {
            var obstacle = GetObstacle(i, balloonIndex);
            if (obstacle.Width > 0 && IsTooClose(obstacle, place, plateSize)) return true;
            bool isOtherFace = i > balloonIndex; // the last obstacles are other faces and signs
            if (avoidsOtherSpeakers && isOtherFace && IsBetween(obstacle,
                place, plateSize, m_shownBalloons[balloonIndex].SpeakerFace))
                return true;
        }
        return false;
    }

    static bool IsTooClose(Area obstacle, Vector2 place, Vector2 plateSize)
    {
        // A place that keeps exactly the gap may miss it by a little after rounding.
        const float gap = Gap - 1;
        return place.X < obstacle.Right + gap && obstacle.X < place.X + plateSize.X + gap
            && place.Y < obstacle.Top + gap && obstacle.Y < place.Y + plateSize.Y + gap;
    }

    /// <summary>
    /// Whether another face is between the speaker's face and the plate above it, so that the words would seem to come
    /// from that one.
    /// </summary>
    static bool IsBetween(Area otherFace, Vector2 place, Vector2 plateSize, Area face) =>
        IsAbove(otherFace, face) && otherFace.Top < place.Y
            && place.X < otherFace.Right && otherFace.X < place.X + plateSize.X;

    static bool IsAbove(Area otherFace, Area face) =>
        face.Width > 0 && otherFace.Y > face.Y && otherFace.X < face.Centre.X && face.Centre.X < otherFace.Right;

    /// <summary>
    /// The nearest free place around the obstacles, preferably towards the middle of the window; the usual place when
    /// there is none.
    /// </summary>
    /// <param name="currentPlace">The place where the balloon has hung until now.</param>
    Vector2 FindFreePlace(Area window, Vector2 usualPlace, Vector2 currentPlace,
        Vector2 plateSize, int balloonIndex, bool avoidsOtherSpeakers = true)
    {
        var obstacles = m_shownBalloons[balloonIndex].Obstacles;
        var bestPlace = usualPlace;
        float leastDistance = obstacles.Count > 0 ? MaxMoveDistance : float.MaxValue;
        for (int i = 0; i < CountObstacles(balloonIndex); i++)
        {
            var obstacle = GetObstacle(i, balloonIndex);
            if (obstacle.Width == 0) continue;
            float leftX = obstacle.X - Gap - plateSize.X;
            float rightX = obstacle.Right + Gap;
            bool isLeftOfMiddle = obstacle.Centre.X < window.Centre.X;
            var (xTowardsMiddle, xTowardsEdge) = isLeftOfMiddle ? (rightX, leftX) : (leftX, rightX);
            ReadOnlySpan<Vector2> places =
            [
                new(usualPlace.X, obstacle.Top + Gap),
                new(xTowardsMiddle, usualPlace.Y), new(xTowardsEdge, usualPlace.Y),
                new(xTowardsMiddle, obstacle.Y), new(xTowardsEdge, obstacle.Y),
            ];
            foreach (var place in places)
            {
                bool isNearCurrentPlace = Vector2.Distance(place, currentPlace) < MinSideGain;
                float distance = Vector2.Distance(place, usualPlace) - (isNearCurrentPlace ? MinSideGain : 0);
                if (distance > leastDistance - 1 || ClampToWindow(window, place, plateSize) != place
                    || IsTaken(place, plateSize, balloonIndex, avoidsOtherSpeakers)) continue;
                bestPlace = place;
                leastDistance = distance;
            }
        }
        if (bestPlace != usualPlace || obstacles.Count == 0) return bestPlace;
        // Without a free place the words may seem to come from another face. When that doesn't help either, the balloon
        // may hide faces and signs.
        if (!avoidsOtherSpeakers) obstacles.Clear();
        return IsTaken(usualPlace, plateSize, balloonIndex, avoidsOtherSpeakers: false)
            ? FindFreePlace(window, usualPlace, currentPlace, plateSize, balloonIndex, avoidsOtherSpeakers: false)
            : usualPlace;
    }

    static void MoveToSpeaker(ReelMessageMonitorObject shownBalloon)
    {
        var speaker = shownBalloon.charactorObj;
        var balloon = shownBalloon.messageObj.Object;
        if (speaker.IsLive() && balloon.IsLive())
            balloon.ScenePosition = ProjectToBalloons(speaker.ScenePosition, speaker, balloon);
    }

    /// <summary>Converts a point from the stage, which has depth, to the flat layer of the balloons.</summary>
    static Vector3 ProjectToBalloons(Vector3 scenePoint, SceneObject speaker, SceneObject balloon)
    {
        if (speaker.Layer != balloon.Layer && Camera.FindForLayer(speaker.Layer) is { } stageCamera
            && Camera.FindForLayer(balloon.Layer) is { } balloonCamera)
            scenePoint = balloonCamera.ViewportToScene(stageCamera.SceneToViewport(scenePoint) with
            {
                Z = balloon.ScenePosition.Z - balloonCamera.Object.ScenePosition.Z
            });
        return scenePoint with { Z = balloon.ScenePosition.Z };
    }
}

public sealed class ReelMessageManager() : MessageService(new("Reel"));
public sealed class TimelineMessageManager() : MessageService(new("Timeline"));
