/*
 * Checks on Linux that a search for a sound device that finds none also closes a descriptor named
 * "pulseaudio", which the test opens itself beforehand.
 */
using System.Runtime.InteropServices;
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public class RaylibSoundDeviceTests
{
    [Fact]
    public void A_search_that_nobody_answers_leaves_no_descriptor_open()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only the sound server's library on Linux leaves one");
        // As it does, for it isn't on every machine.
        Assert.NotEqual(-1, memfd_create("pulseaudio", 0));

        if (new RaylibSoundDevice().Find())
        {
            // Find has opened the device, so it is closed before the test is skipped.
            Raylib_cs.Raylib.CloseAudioDevice();
            Assert.Skip("There is a sound device");
        }

        // Each entry links to what it has open, and for memory files the link contains their name.
        var open = new DirectoryInfo("/proc/self/fd").EnumerateFileSystemInfos().Select(one => one.LinkTarget);
        Assert.DoesNotContain(open, target => target?.Contains("pulseaudio") == true);
    }

    [DllImport("libc.so.6")]
    private static extern int memfd_create([MarshalAs(UnmanagedType.LPStr)] string name, uint flags);
}
