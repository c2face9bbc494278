// Shell: its members.
namespace Game.Services;

public static partial class GameAds
{
    public class State;
}
