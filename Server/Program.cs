// Shell: the game's services are still to come.
namespace Server;

internal static class Program
{
    private static int Main() => 0;
}
