/*
 * Checks that haptic requests are passed on only once a game exists: the same heavy impact is
 * dropped before GameCore.Create and raised after it.
 */
namespace Tests;

public sealed class HapticFeedbackTests : EngineTest
{
    [Test]
    public void OnlyARunningGameIsFelt()
    {
        var felt = new List<(HapticFeedbackType, int)>();
        HapticFeedback.Core device = HapticFeedback.Core.Instance;
        device.Requested += Feel;
        try
        {
            device.Impact(ImpactType.Heavy);
            Assert.That(felt, Is.Empty);

            GameCore.Create();
            device.Impact(ImpactType.Heavy);
            device.Notificate(NotificationType.Warning);
            device.Select();
            Assert.That(felt, Is.EqualTo(new[]
            {
                (HapticFeedbackType.Impact, 2), (HapticFeedbackType.Notification, 1), (HapticFeedbackType.Selection, 0),
            }));
        }
        finally
        {
            // The device is a shared instance that outlives the test, so the handler would stay
            // attached to it.
            device.Requested -= Feel;
        }

        void Feel(HapticFeedbackType type, int value) => felt.Add((type, value));
    }
}
