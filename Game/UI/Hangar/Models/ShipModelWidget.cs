// Shell: the picture of the model.
namespace Game.UI;

/// <summary>A ship's card whose ship stands there as a model, in a light of its own.</summary>
public class ShipModelWidget : ShipWidget
{
    [Serialize] private ShipRotateWidget? m_rotateWidget;

    public ShipRotateWidget? RotateWidget => m_rotateWidget;

    /// <summary>Replaces the model, and fills the card.</summary>
    /// <param name="onComplete">Gets the new model once it stands; not called when there is none.</param>
    public void LoadModel(IUnitInstance ship, Action<ShipView>? onComplete = null) => SetContent(ship);

    public void DestroyModel()
    {
    }

    /// <summary>Shows or hides the model, also one that is still being loaded. It begins hidden.</summary>
    public void SetEnabled(bool isEnabled)
    {
    }

    public bool ModelHasLoaded(out string modelName)
    {
        modelName = "";
        return false;
    }
}
