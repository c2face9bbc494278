/*
 * Checks when faulty offer data keeps a window shut and when the player hears of it. Each case
 * sets the server's switch, hands TryVerifyData a stub with a fixed verdict, and joins the
 * returned answer and any open message into one phrase.
 */
namespace Tests;

public sealed class OffersDataValidationTests : UITest
{
    private const string PICTURE_FAULT = "The variable mMat of UITexture has not been assigned.";

    /// <summary>
    /// The same fault is told to a player who asked for the window but not when the system did. The
    /// text of the fault counts too: a missing picture lets the window open although the verdict is
    /// invalid.
    /// </summary>
    [TestCase(true, true, null, TaskBase.TriggerSourceType.Player, ExpectedResult = "opens")]
    [TestCase(true, false, null, TaskBase.TriggerSourceType.Player, ExpectedResult = "stays closed")]
    [TestCase(true, false, "No price", TaskBase.TriggerSourceType.Player, ExpectedResult = "stays closed, and says so")]
    [TestCase(true, false, "No price", TaskBase.TriggerSourceType.System, ExpectedResult = "stays closed")]
    [TestCase(true, false, PICTURE_FAULT, TaskBase.TriggerSourceType.Player, ExpectedResult = "opens")]
    [TestCase(false, false, "No price", TaskBase.TriggerSourceType.Player, ExpectedResult = "opens",
        TestName = "the server can switch the check off")]
    public string AWindowWithFaultyOffers(bool isChecked, bool isValid, string? fault, TaskBase.TriggerSourceType trigger)
    {
        GameCore.Instance!.Session = new LogicSession { ClientConfig = new ClientConfig { EnableOffersValidation = isChecked } };
        bool opens = OffersDataValidation.TryVerifyData(new Offers(isValid, fault), trigger);
        Settle();
        return (opens ? "opens" : "stays closed") + (UI.WindowIsActive<MessageWindow>() ? ", and says so" : "");
    }

    private sealed class Offers(bool isValid, string? fault) : IServerDataValidation
    {
        public bool DataIsValid(out Exception? exception, out int offerId)
        {
            // Without a fault there is no exception, so an invalid verdict closes the window with
            // nothing to say.
            exception = fault is null ? null : new InvalidOperationException(fault);
            offerId = 7;
            return isValid;
        }
    }
}
