namespace Sproutmere.Engine;

public static class Log
{
    public static void Error(string message, Exception fault) => Console.Error.WriteLine($"{message}: {fault}");
}
