using System.Diagnostics.CodeAnalysis;

namespace Game.UI;

/// <summary>A window that can tell whether what it would show is sound.</summary>
public interface IServerDataValidation
{
    /// <param name="offerId">The faulty offer, or -1.</param>
    bool DataIsValid(out Exception? exception, out int offerId);
}

/// <summary>Keeps a store closed that would have nothing sound to show.</summary>
public static class OffersDataValidation
{
    /// <summary>A picture that lacks its material is no fault of the offer.</summary>
    private const string HARMLESS = "The variable mMat of UITexture has not been assigned";

    private static bool EnableValidation => PlayerSession.Config.EnableOffersValidation;

    /// <param name="notifyIfNot">Tells the player when the products are missing.</param>
    public static bool CheckOffersDataExistence(bool notifyIfNot)
    {
        if (PreparePurchasesTask.HasFetchedProducts)
            return true;

        if (notifyIfNot)
            PreparePurchasesTask.IAPUnavailableMessage();
        return false;
    }

    public static bool TryGetValidationInterfaceFrom<T>(T window, [NotNullWhen(true)] out IServerDataValidation? validation)
    {
        validation = window as IServerDataValidation;
        return validation is not null;
    }

    /// <summary>Whether the window may show its offers. Who has asked for it himself is told when it may not.</summary>
    public static bool TryVerifyData(IServerDataValidation validation, TaskBase.TriggerSourceType triggerSourceType)
    {
        bool isAsked = triggerSourceType == TaskBase.TriggerSourceType.Player;
        if (!CheckOffersDataExistence(notifyIfNot: isAsked))
            return false;

        bool isValid = validation.DataIsValid(out Exception? exception, out int offerId);
        if (!EnableValidation || isValid || exception?.Message.Contains(HARMLESS, StringComparison.Ordinal) == true)
            return true;
        if (exception is null)
            return false;

        EventManager.SendOfferException((validation as Window)?.name ?? "Unknown", exception, triggerSourceType, offerId);
        if (isAsked)
            PreparePurchasesTask.IAPUnavailableMessage();
        return false;
    }
}
