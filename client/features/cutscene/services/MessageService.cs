using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>Who speaks, from the list of figures, or an object of its own.</summary>
public enum FMessageOwner { Charactor_1, Charactor_2, Charactor_3, Charactor_4, Charactor_5, Charactor_6, Other }
public enum FMessageType { Ballon_Default, Ballon_Inner, Ballon_Shout, Ballon_Angry }

/// <summary>How something comes and goes: the names of its first and its last state.</summary>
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

    /// <summary>From the speaker's feet.</summary>
    public Vector2 m_localPos = new(0, 240);
    public float m_rotateZ;

    /// <summary>The balloon hangs upside down, or only its text does.</summary>
    public bool m_reverseAll, m_reverseText;
    public FMessageAction m_action;
}

/// <summary>Hangs balloons over those who speak, and keeps them there while the speakers move.</summary>
public abstract class MessageService(string tagName) : Component
{
    const int UsualFontSize = 32;

    /// <summary>Kept free at the sides of the window, at its upper edge, where the bars are, and between two balloons.</summary>
    const float Side = 8, Top = 88, Gap = 6;

    sealed record Monitor(SceneObject Speaker, SceneObject Balloon)
    {
        public Area Paper;
    }

    readonly RowTable<string, ReelMessageInfoScriptableData> m_messageInfo = new(static row => row.messageType);
    readonly RowTable<int, ReelMessageDataScriptableData> m_messageData = new(static row => row.messageId);
    readonly List<Monitor> m_monitorList = [];
    ObjectPool<FMessageType>? m_pool;
    IReadOnlyList<SceneObject?> m_charaObjs = [];
    SceneObject? m_linkBaloonObj;
    string m_tagName = tagName;

    ObjectPool<FMessageType> Pool => m_pool ??= new(Object);

    public void SetCharaObjes(IReadOnlyList<SceneObject?> objects) => m_charaObjs = objects;

    /// <summary>What all balloons hang on; without it, this object.</summary>
    public void SetLinkBalloon(SceneObject link) => m_linkBaloonObj = link;

    public void AddData<TRow>(CutsceneTable<TRow>? rows, string? tag = null) where TRow : ReelMessageDataScriptableData
    {
        if (rows != null && m_messageData.IsEmpty) m_tagName = tag ?? m_tagName;
        m_messageData.Add(rows);
    }

    public void AddInfo<TRow>(CutsceneTable<TRow>? rows, string? tag = null) where TRow : ReelMessageInfoScriptableData
    {
        if (rows != null && m_messageInfo.IsEmpty) m_tagName = tag ?? m_tagName;
        m_messageInfo.Add(rows);
    }

    /// <summary>A balloon with its text, or null where nobody speaks.</summary>
    public BalloonScript? GetScript(FMessageData order)
    {
        var speaker = order.m_target == FMessageOwner.Other ? order.m_otherObj : m_charaObjs.ElementAtOrDefault((int)order.m_target);
        if (!speaker.IsLive() || m_messageInfo[order.m_type.ToString()] is not { filePath.Length: > 0 } info) return null;
        var balloon = Pool.Take(order.m_type, info.filePath, m_tagName);
        if (balloon.Get<BalloonScript>() is not { } script)
        {
            Pool.Return(balloon);
            return null;
        }
        balloon.PutUnder(m_linkBaloonObj.Live() ?? Object, Keep.Nothing);
        balloon.Size = speaker.Size;
        var monitor = new Monitor(speaker, balloon);
        m_monitorList.Add(monitor);
        script.Write(m_messageData[order.m_messageId]?.message ?? "", order.m_fontSize < 1 ? UsualFontSize : order.m_fontSize, order);
        Place(monitor);
        Hang(m_monitorList.Count - 1);
        return script;
    }

    public void Remove(SceneObject? balloon)
    {
        int at = m_monitorList.FindIndex(monitor => monitor.Balloon == balloon);
        if (at >= 0) m_monitorList.RemoveAt(at);
        Pool.Return(balloon);
    }

    public void Dispose()
    {
        m_messageInfo.Clear();
        m_messageData.Clear();
        m_monitorList.Clear();
        m_pool?.Clear();
    }

    protected override void AfterTick(float step)
    {
        for (int i = 0; i < m_monitorList.Count; i++)
        {
            Place(m_monitorList[i]);
            Hang(i);
        }
    }

    /// <summary>Keeps a balloon in the window, and above those that were there before it.</summary>
    void Hang(int index)
    {
        var monitor = m_monitorList[index];
        if (!monitor.Balloon.IsLive() || monitor.Balloon is not { Parent: { } layer, Size.Y: > 0 } balloon || balloon.Get<BalloonScript>() is not { } script
            || Camera.Of(balloon.Layer) is not { } camera) return;
        float size = balloon.Size.Y;
        Vector3 low = layer.FromScene(camera.ViewportToScene(default)), high = layer.FromScene(camera.ViewportToScene(new(1, 1, 0)));
        var (own, at) = (script.Paper, balloon.Place);
        var usual = new Area(at.X + own.X * size, at.Y + own.Y * size, own.Width * size, own.Height * size);
        float x = Math.Clamp(usual.X, low.X + Side, Math.Max(low.X + Side, high.X - Side - usual.Width)), lift = script.Lift;
        for (int i = 0; i < index; i++)
        {
            var other = m_monitorList[i].Paper;
            if (x < other.X + other.Width + Gap && other.X < x + usual.Width + Gap && usual.Y + lift < other.Top + Gap && other.Y < usual.Y + lift + usual.Height + Gap)
                lift = other.Top + Gap - usual.Y;
        }
        script.Lift = lift;
        float y = Math.Min(usual.Y + lift, high.Y - Top - usual.Height);
        monitor.Paper = new(x, y, usual.Width, usual.Height);
        script.Hang(new Vector2(x - usual.X, y - usual.Y) / size);
    }

    /// <summary>From the stage, which lies in depth, to the flat layer of the balloons.</summary>
    static void Place(Monitor monitor)
    {
        var (speaker, balloon) = (monitor.Speaker, monitor.Balloon);
        if (!speaker.IsLive() || !balloon.IsLive()) return;
        var there = speaker.ScenePlace;
        if (speaker.Layer != balloon.Layer && Camera.Of(speaker.Layer) is { } stage && Camera.Of(balloon.Layer) is { } flat)
            there = flat.ViewportToScene(stage.SceneToViewport(there) with { Z = balloon.ScenePlace.Z - flat.Object.ScenePlace.Z });
        balloon.ScenePlace = there with { Z = balloon.ScenePlace.Z };
    }
}

public sealed class ReelMessageManager() : MessageService("Reel");
public sealed class TimelineMessageManager() : MessageService("Timeline");
