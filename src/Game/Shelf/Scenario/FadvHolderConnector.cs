/*
 * Passes two values on to the shared FadvHolder in each update, and does nothing while there is
 * none.
 */
namespace Tarnel.Fadv;

/// <summary>Lets a clip work the depth of field.</summary>
public sealed class FadvHolderConnector : Component, IUpdate
{
    [Field] public float weight { get; set; }
    [Field] public bool enableDoF { get; set; }

    public void Update()
    {
        if (FadvHolder.Instance is not { } holder) return;
        // Called only where the two differ, not in every frame.
        if (holder.DoF != enableDoF) holder.OnDepthOfField();
        if (enableDoF) holder.SetVolumeWeight(weight);
    }
}
