namespace Tarnel;

/// <param name="standingOffset">From where it is put to where it stands.</param>
public sealed record NovelCharacterAvatarAsset(Template novelCharacterAvatar, Vector3 standingOffset = default);

/// <summary>An avatar that stands in the scene, with the camera that films it and the image that shows it.</summary>
public sealed class NovelCharacterAvatarHandler(NovelCharacterAvatarAsset asset)
{
    /// <summary>Made when it is first needed.</summary>
    public SceneObject novelCharacterAvatar => field ??= asset.novelCharacterAvatar.Create();

    public NovelCharacterRenderTextureCamera? novelCharacterRenderTextureCamera { get; private set; }
    public NovelCharacterImage? novelCharacterImage { get; private set; }

    public void SetActive(bool active) => novelCharacterAvatar.ActiveSelf = active;
    public void SetRotation(Quaternion rotation) => novelCharacterAvatar.Transform.Rotation = rotation;

    public void SetPosition(Vector3 position, bool ignoreOffset = false) =>
        novelCharacterAvatar.Transform.Position = position + (ignoreOffset ? default : asset.standingOffset);

    public void SetPositionWithNovelImage(Vector3 position, NovelCharacterImage image)
    {
        SetPosition(position);
        novelCharacterImage = image;
    }

    public void SetPositionWithRenderTexture(
        Vector3 position, NovelCharacterRenderTextureCamera camera, NovelCharacterImage image)
    {
        SetPositionWithNovelImage(position, image);
        novelCharacterRenderTextureCamera = camera;
    }

    /// <summary>Turns by so many degrees to the side on which its camera stands.</summary>
    public void LookCenter(float centerRotateAngle)
    {
        if (novelCharacterRenderTextureCamera is not { } camera) return;
        var side = Math.Sign(camera.Transform.Position.X - novelCharacterAvatar.Transform.Position.X);
        SetRotation(Angles.ToRotation(new Vector3(0, side * centerRotateAngle, 0)));
    }
}
