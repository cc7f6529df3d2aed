/*
 * Checks small components that set a camera's lens, place or target from something else: the
 * window, another camera, a model's scale or an image. Each test has a World of its own and puts
 * the component on objects from Make. Those that work frame by frame need a Step before their
 * effect can be read, and it is taken without drawing, as the camera's values are enough.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Rigs;

namespace Tarnel.Tests.Battle;

/// <summary>The small components that scenes put on their cameras.</summary>
public sealed class CameraHelperTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The width of the view is kept as the window narrows from 16:9. At 4:3, tan 30° x 4 / 3 gives
    /// 2 x 37.6 = 75.2 degrees. The lens stops there, so the square window has 75.2 too, while the
    /// flat size grows on to 2.5 x 16 / 9 = 4.444. In a wide window the lens narrows but stops at
    /// 50.7, where the full 2600 x 1080 would give 46.2, and the flat size stays at 2.5.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 60, 2.5f)]
    [InlineData(1440, 1080, 75.2f, 3.333f)]
    [InlineData(1000, 1000, 75.2f, 4.444f)]
    [InlineData(2600, 1080, 50.7f, 2.5f)]
    public void Lenses_suit_the_shape_of_the_window(int width, int height, float fieldOfView, float orthographicSize)
    {
        var (lens, flat) = (Make<Camera>("Lens"), Make<Camera>("Flat"));
        lens.Object.Add(new CameraAspectFitter { CameraList = [lens] });
        flat.Object.Add(new OrthographicSizeUpdater { IsAlwaysUpdate = true });
        _world.Screen.Set(new Vector2(width, height));
        _world.Step(draw: false);
        Assert.Equal(fieldOfView, lens.FieldOfView, tolerance: 0.1f);
        Assert.Equal(orthographicSize, flat.OrthographicSize, tolerance: 0.01f);
    }

    [Fact]
    public void A_camera_sees_as_the_one_it_follows_until_it_stops()
    {
        var (home, leader, follower) = (new SceneObject("Home"), Make<Camera>("Leader"), Make<Camera>("Follower"));
        follower.Object.SetParent(home);
        (leader.FieldOfView, leader.IsOrthographic, leader.OrthographicSize) = (33, true, 7);
        leader.Transform.Position = new Vector3(1, 2, 3);
        follower.Object.Add(new FollowCameraZoom { TargetCamera = leader });
        var follow = follower.Object.Add(new FollowOtherCamera());
        follow.Initialize(leader, FollowOtherCamera.SyncTiming.LateUpdate);
        _world.Step(draw: false);
        Assert.Equal((33, true, 7), (follower.FieldOfView, follower.IsOrthographic, follower.OrthographicSize));
        // Stopping must end the copying of the lens as well: 33 stays although the leader goes to
        // 50. The follower has to be under Home afterwards and still stand where the leader had
        // brought it.
        follow.StopFollowing();
        leader.FieldOfView = 50;
        _world.Step(draw: false);
        Assert.Equal((33, home), (follower.FieldOfView, follower.Object.Parent));
        Assert.Equal(new Vector3(1, 2, 3), follower.Transform.Position);
    }

    [Fact]
    public void The_first_place_that_is_on_has_the_cameras()
    {
        var camera = Make<Camera>("Camera");
        SimpleVirtualCamera[] places = [Make<SimpleVirtualCamera>("First"), Make<SimpleVirtualCamera>("Second")];
        foreach (var (index, place) in places.Index())
            (place.Transform.Position, place.Fov) = (new Vector3(index + 1, 0, 0), 40 + index);
        camera.Object.Add(new SimpleVirtualCameraSwitcher
        {
            TargetCameraList = [camera], SimpleVCamList = [.. places], SyncFov = true,
        });
        places[0].Object.ActiveSelf = false;
        _world.Step(draw: false);
        Assert.Equal((1, 40), (camera.Transform.Position.X, camera.FieldOfView));
    }

    [Fact]
    public void A_half_as_large_model_fills_the_picture_alike()
    {
        var camera = Make<VirtualCamera>("Camera");
        var (model, place) = (new SceneObject("Model"), new SceneObject("Place"));
        (model.Transform.LocalScale, place.Transform.LocalPosition) = (new Vector3(0.5f), new Vector3(4, 9, 2));
        camera.Object.Add(new VCamScaler
        {
            Vcam = camera, TargetModelTransform = model.Transform, TargetPositionTransform = place.Transform,
        });
        _world.Step(draw: false);
        // Scale shrinks size and distance together, so the model looks as large as before. The
        // place's x of 4 counts as 2 and its z of 2 as 1, from which the camera's distance is then
        // taken off.
        Assert.Equal(1.5f, camera.OrthographicSize);
        Assert.Equal(new Vector2(2, 12), camera.Transform.LocalPosition.AsVector2());
        Assert.Equal(1 - 6 / 0.6976f, camera.Transform.LocalPosition.Z, tolerance: 0.01f);
    }

    [Fact]
    public void A_camera_draws_into_an_image_of_part_of_the_main_ones_size()
    {
        var (main, fade, image) = (Make<Camera>("Main"), new SceneObject("Fade"), Make<RawImage>("Image"));
        // The object is off while it is put together, so FadeCamera starts work only when the
        // camera beside it and its own settings are there.
        fade.ActiveSelf = false;
        fade.Add<Camera>();
        fade.Add(new FadeCamera { MainCamera = main, TargetRawImage = image, ResolutionRatio = 0.5f });
        fade.ActiveSelf = true;
        // Half of the main camera's 1920 x 1080. The image must show the very texture the camera
        // draws into, not a copy of equal size.
        Assert.Equal(new Vector2(960, 540), fade.Get<Camera>()!.PixelSize);
        Assert.Same(fade.Get<Camera>()!.Target!.Texture, image.Texture);
    }

    private static T Make<T>(string name) where T : Component, new() => new SceneObject(name).Add<T>();
}
