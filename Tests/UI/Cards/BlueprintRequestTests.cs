namespace Tests;

public sealed class BlueprintRequestTests : GameTest
{
    [Test]
    public void ARefusedRequestLeavesThePlayerToPickAgain()
    {
        FleetWindow.IsExchange = true;
        WindowStack.Instance!.Push<FleetWindow>();
        Settle();
        BlueprintRequest.Send(HeroStorage.Instance.Items[0].BlueprintId);
        FleetWindow.IsExchange = false; // the busy sign has covered the page
        Await(() => UI.WindowIsActive<MessageWindow>());
        Settle();
        Assert.That((WindowStack.Instance.Peek!.WindowType, FleetWindow.IsExchange), Is.EqualTo((typeof(FleetWindow), true)));
    }
}
