namespace Quorel.Desktop;

static class Program
{
    static void Main()
    {
        using var window = new Window("Quorel");
        using var scene = new Scene(new SystemClock(), window.Painter, window.Touches);
        Sample.Show();
        while (!window.IsClosing)
        {
            window.Limit(Time.TargetRate);
            scene.Frame();
        }
    }
}
