namespace Quorel.Desktop;

static class Program
{
    static void Main(string[] arguments)
    {
        using var window = new Window("Quorel");
        using var scene = new Scene(new SystemClock(), window.Painter, window.Touches);
        Sample.Show(arguments[0]);
        while (!window.IsClosing)
        {
            window.Limit(Time.TargetRate);
            scene.Frame();
        }
    }
}
