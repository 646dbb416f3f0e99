/*
 * Sends a queue of times to the server one by one and shows the latest messages about it. A button
 * fills the queue through Generate, and exeQueueTimes takes out times until it finds a well-formed
 * one, which it puts into MakeMasterTime and requests. GMTools saves the answer under a name made
 * from that time and then calls showResult, which clears the time and sets a flag. Tick sees the
 * flag and goes on with the queue, so the next time waits until the file for the last one is
 * written.
 */
namespace Quorel.Platform;

/// <summary>A panel for developers that asks the server for its data at given times, one after another.</summary>
public sealed class GMToolPanel : Component
{
    const int ShownLines = 5;

    /// <summary>The moment for which the running call asks the server's data; empty while no call runs.</summary>
    public static string MakeMasterTime { get; private set; } = "";

    [Authored] CommonButton eventGenOkListener = null!;
    [Authored] CommonButton eventListGenOkListener = null!;
    [Authored] CommonButton eventCloseListener = null!;
    [Authored] Label makeInfoBasicTime = null!;
    [Authored] Label warningTips = null!;

    readonly Queue<string> queueTimes = [];
    readonly List<string> listWarningTips = [];
    int taskCount, perTipsCount;
    bool bShowResult;

    /// <summary>
    /// The result becomes part of a file's name, so hyphens and colons go: "2020-01-31 12:00:00"
    /// gives "20200131 120000", with the space kept.
    /// </summary>
    public static string MakeTimeFileName() =>
        MakeMasterTime == "" ? "Empty" : MakeMasterTime.Replace("-", "").Replace(":", "");

    protected override void Begin()
    {
        // The label is read at the click, not here. Its text enters the queue unchecked, and
        // exeQueueTimes judges it.
        eventGenOkListener.SetDelegate(_ => Generate(() => [makeInfoBasicTime.Text]));
        eventListGenOkListener.SetDelegate(_ => Generate(ReadList));
        eventCloseListener.SetDelegate(_ => GMTools.CloseGMTools());
    }

    static string[]? ReadList()
    {
        var path = GMTools.AppDataPath + "GetInfoBasic.txt";
        // Null means that there is no file, while a file without a well-formed line gives an empty
        // array. Bad lines are dropped here without a message.
        return File.Exists(path)
            ? [.. File.ReadLines(path).Where(line => line != "" && checkTimeFormat(line) == "")]
            : null;
    }

    void Generate(Func<string[]?> readTimes)
    {
        // Times still waiting belong to an earlier run, and a new list must not be mixed with
        // them.
        if (queueTimes.Count > 0) return;
        listWarningTips.Clear();
        if (readTimes() is not { } times)
        {
            Warn("GetInfoBasic.txt文件不存在！");
            return;
        }
        foreach (var time in times) queueTimes.Enqueue(time);
        taskCount = queueTimes.Count;
        Warn("开始执行");
        exeQueueTimes();
    }

    void exeQueueTimes()
    {
        while (queueTimes.TryDequeue(out var time))
        {
            var fault = time == "" ? "时间格式不能为空！" : checkTimeFormat(time);
            if (fault != "")
            {
                Warn(fault);
                continue;
            }
            MakeMasterTime = time;
            Warn($"正在发送时间{{{time}}}以获取离线InfoBasic！");
            // CountAnswer doesn't move the queue on. That happens when the saved answer leads to
            // showResult, hence the return after one request.
            SysRequest.Request(Calls.GmtoolMakemaster, CountAnswer, new() { make_master_time = time });
            return;
        }
        ReportSuccess("时间队列执行完毕！");

        void CountAnswer(enStatusCode status)
        {
            if (status != enStatusCode.OK) return;
            App.Log("成功发送并回馈协议");
            taskCount--;
        }
    }

    public void showResult()
    {
        ReportSuccess($"成功保存时间{{{MakeMasterTime}}}对应的离线InfoBasic！");
        // Cleared only after the message above, which still needs the time.
        MakeMasterTime = "";
        bShowResult = true;
    }

    protected override void Tick(float step)
    {
        if (bShowResult)
        {
            bShowResult = false;
            exeQueueTimes();
        }
        if (listWarningTips.Count == perTipsCount) return;
        perTipsCount = listWarningTips.Count; // "pre": compared in the next frame
        warningTips.Text = string.Join('\n', listWarningTips.TakeLast(ShownLines));
    }

    void Warn(string text) => listWarningTips.Add($"[FF0000FF]{text}[-]");
    void ReportSuccess(string text) => listWarningTips.Add($"[4DA949FF]{text}[-]");

    /// <summary>What is wrong with a time that should be "2020-01-31 12:00:00"; empty for a good one.</summary>
    public static string checkTimeFormat(string time)
    {
        const string fault = "时间格式错误！";
        if (time.Split(' ') is not [var date, var clock]) return fault + "没有用空格间隔开？";
        var dateParts = date.Split('-');
        if (dateParts.Length != 3) return fault + "年月日没有用-间隔成3段？";
        if (dateParts is not [{ Length: 4 }, { Length: 2 }, { Length: 2 }]) return fault + "年月日的位数不是4-2-2？";
        if (!IsWithin(dateParts[0], 2018, 2050)) return fault + "{年}月日不在2018-2050范围内？";
        if (!IsWithin(dateParts[1], min: 1, 12)) return fault + "年{月}日不在1-12范围内？";
        if (!IsWithin(dateParts[2], min: 1, 31)) return fault + "年月{日}不在1-31范围内？";
        var hours = clock.Split(':');
        if (hours.Length != 3) return fault + "时分秒没有用:间隔成3段？";
        if (hours is not [{ Length: 2 }, { Length: 2 }, { Length: 2 }]) return fault + "时分秒的位数不是2-2-2？";
        if (!IsWithin(hours[0], min: 0, 24)) return fault + "{时}分秒不在0-24范围内？";
        if (!IsWithin(hours[1], min: 0, 60)) return fault + "时{分}秒不在0-60范围内？";
        return IsWithin(hours[2], min: 0, 60) ? "" : fault + "时分{秒}不在0-60范围内？";
    }

    /// <summary>
    /// Both bounds count as inside. NumberStyles.None lets only digits through, so "+5" fails
    /// although it has the right length for a month.
    /// </summary>
    static bool IsWithin(string text, int min, int max) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number >= min
            && number <= max;
}
