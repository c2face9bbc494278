namespace Game.Services;

/// <summary>How hard a device knocks.</summary>
public enum ImpactType { Light = 0, Medium = 1, Heavy = 2 }

/// <summary>The outcome that a device reports by touch.</summary>
public enum NotificationType { Success = 0, Warning = 1, Error = 2 }

/// <summary>The kinds of feedback by touch.</summary>
public enum HapticFeedbackType { Notification = 0, Impact = 1, Selection = 2 }

/// <summary>Feedback that the player feels.</summary>
public static class HapticFeedback
{
    /// <summary>Passes requests on to a platform that can vibrate. On a desktop nobody listens.</summary>
    public sealed class Core
    {
        /// <summary>The kind, and its strength or outcome as a number.</summary>
        public event Action<HapticFeedbackType, int>? Requested;

        public static Core Instance { get; } = new();

        public void Impact(ImpactType type) => Request(HapticFeedbackType.Impact, (int)type);

        public void Notificate(NotificationType type) => Request(HapticFeedbackType.Notification, (int)type);

        public void Select() => Request(HapticFeedbackType.Selection, 0);

        /// <summary>Scenes that are shown without the game around them are not felt.</summary>
        private void Request(HapticFeedbackType type, int value)
        {
            if (GameCore.IsInGame)
                Requested?.Invoke(type, value);
        }
    }
}
