// Shell: the game's services are still to come.
namespace Server;

internal static class Program
{
    private static int Main(string[] arguments) => arguments is ["content", .. var rest] ? ContentHost.Run(rest) : 0;
}
