namespace Tests;

/// <summary>A request that stays under way until the test ends it.</summary>
public sealed class UnansweredPoll : SimpleRequestTask
{
    protected override void Request()
    {
    }
}
